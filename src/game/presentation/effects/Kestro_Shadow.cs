namespace Farlane.Game;

/// <summary>The round shadow on the road below the runner or his vehicle, however high he jumps. It is how a player judges where he will land.</summary>
public sealed class Kestro_Shadow : Component
{
    [Authored] float m_radius = .8f;
    [Authored] float m_strength = .6f;

    /// <summary>After a crash the runner sits beside his own place. His shadow lies below this.</summary>
    [Authored] Transform? m_body;

    protected override void LateStep()
    {
        // Parked above the menu he has a lane too.
        if (!KestroSplineTracker.AllowRunning)
            return;
        if (Kestro.Tracker is not { TrackerOverGap: false, InternalTracker: { } lane } tracker || tracker.IsFalling() || tracker.IsSpringJumping)
            return;
        // Along his own up, so that it stays under his feet in a loop.
        Vector3 feet = (tracker.IsDown ? m_body : null)?.Position ?? Transform.Position, up = tracker.Transform.Up;
        float height = Vector3.Dot(feet - lane.CurrentSplineTransform.Location, up);
        Draw.Shadow(feet - up * height, up, m_radius, m_strength);
    }
}
