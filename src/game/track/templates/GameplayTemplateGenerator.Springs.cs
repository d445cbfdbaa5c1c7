/*
 * Sets one spring in each lane, planned by the caller, and serves single springs in template cells
 * through the same PlaceSpring.
 */
namespace Farlane.Game;

// The row of springs that ends a section.
public sealed partial class GameplayTemplateGenerator
{
    const string SpringsName = "springs";

    /// <summary>What a spring is to be, and where it leads.</summary>
    public readonly record struct SpringPlan(SpringTV.Type Type, int Destination, SpringTV.CreateFlags Flags = SpringTV.CreateFlags.None);

    public void PlaceSprings(float distance, Func<Track.Lane, SpringPlan> planFor)
    {
        // Enter files objects under the current name, so it must be set before the first spring is
        // placed.
        m_templateName = SpringsName;
        for (var lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            PlaceSpring(planFor(lane), SpotAt(distance, lane));
    }

    void PlaceSpring(SpringPlan plan, Spot spot)
    {
        if (m_misc?.GenerateSpawnable<Spring>(spot.Transform, track, spot.Spline) is not { } spring)
            return;

        // Without a screen the spring is still entered, but the plan's type and destination go
        // unused.
        m_misc.GenerateSpawnable<SpringTV>(spot.Transform, track, spot.Spline)?.PlaceOnSpring(spring, rng, plan.Type, plan.Destination, plan.Flags);
        Enter(spring.Object, TrackEntity.Kind.Spring, spot);
    }
}
