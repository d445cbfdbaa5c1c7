/*
 * Compares the object's position with the one from the previous physics step and starts a routine
 * for each step that is long enough. The routine makes a line object of its own, keeps it for
 * Lifetime seconds and destroys it. The trail serves only as a pattern for width and material.
 */
namespace Farlane.Game;

/// <summary>Draws each physics step of its object: blue on the left and green on the right in turn, red where it went backwards.</summary>
public sealed class DebugLine : Component
{
    const int FramesASecond = 30;
    const float ShortestStep = .01f;
    const float SideOffset = .1f;
    const float Lifetime = 20;

    static readonly Colour s_blue = new(0, 0, 1);
    static readonly Colour s_green = new(0, 1, 0);
    static readonly Colour s_red = new(1, 0, 0);

    /// <summary>Gives the lines their width and material.</summary>
    [Authored] LineRenderer? kestrosTrail;

    Vector3 m_position;
    int frameCounter;

    protected override void Start()
    {
        App.HasVerticalSync = false;
        App.FrameRate = FramesASecond;
        m_position = Transform.Position;
    }

    protected override void PhysicsStep()
    {
        // With no trail assigned, one is added to this object and kept for later steps.
        kestrosTrail ??= Object.Add<LineRenderer>();
        Vector3 previous = m_position;
        m_position = Transform.Position;
        // m_position has already moved on, so short steps are dropped, not saved up for a longer
        // line.
        if (Vector3.Distance(previous, m_position) <= ShortestStep)
            return;
        // Counts drawn steps only. The first makes the counter 1, which is odd, so it goes to the
        // right in green.
        bool isLeft = ++frameCounter % 2 == 0;
        Vector3 offset = Vector3.UnitX * (isLeft ? -SideOffset : SideOffset);
        // Backwards means a falling Z. Red replaces the side's colour, but the line still keeps
        // its side.
        Colour colour = previous.Z > m_position.Z ? s_red : isLeft ? s_blue : s_green;
        StartRoutine(ShowLine(previous + offset, m_position + offset, colour, kestrosTrail));
    }

    static IEnumerator ShowLine(Vector3 from, Vector3 to, Colour colour, LineRenderer pattern)
    {
        LineRenderer line = new SceneObject("Debug line").Add<LineRenderer>();
        line.SharedMaterial = pattern.SharedMaterial;
        line.Width = pattern.Width;
        line.StartColour = colour;
        line.EndColour = colour;
        line.Points.AddRange(from, to);
        yield return Wait.Seconds(Lifetime);
        line.Object.Destroy();
    }
}
