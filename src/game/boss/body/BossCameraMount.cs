namespace Farlane.Game;

/// <summary>Carries the recorded camera moves of a battle along the road, at the runner's feet.</summary>
public sealed class BossCameraMount : Component
{
    /// <summary>Stays over the middle lane, where the boss plays: what the camera aims at hangs below it.</summary>
    [Authored] Transform m_middleOfRoad = null!;

    /// <summary>Mirrors the camera's way, so that it swings out over the road and not into the trees.</summary>
    [Authored] Transform m_openSide = null!;

    /// <summary>Its z turns the aim from the boss towards a runner in an outer lane: 0 leaves it over the middle of the road, 1 brings it to him.</summary>
    [Authored] Transform m_lens = null!;

    ClipPlayer Clips => field ??= Need<ClipPlayer>();

    protected override void Step()
    {
        if (Kestro.Tracker is not { InternalTracker: not null } runner)
            return;
        LightweightTransform lane = runner.IdealPosition;
        float aside = Vector3.Dot(runner.Transform.Position - lane.Location, lane.Right);
        Transform.Place(lane.Location + lane.Right * aside, lane.Orientation);
        float toMiddle = -aside - Track.OffsetOf(runner.getLane());
        m_middleOfRoad.LocalPosition = Vector3.UnitX * toMiddle * (1 - m_lens.LocalPosition.Z);
        if (!Clips.IsPlaying)
            m_openSide.LocalScale = Vector3.One with { X = runner.getLane() == Track.Lane.Right ? -1 : 1 };
    }
}
