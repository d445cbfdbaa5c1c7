namespace Farlane.Game;

/// <summary>A move that waits for the end of the current one. The default is no move.</summary>
public readonly struct QueuedMove
{
    readonly Func<SideDirection, MotionState?>? m_begin;
    readonly SideDirection m_direction;

    QueuedMove(Func<SideDirection, MotionState?> begin, SideDirection direction = default) => (m_begin, m_direction) = (begin, direction);

    public static QueuedMove Roll { get; } = new(static _ => MotionRollState.Create());
    public static QueuedMove Stumble { get; } = new(static _ => MotionStumbleState.Create());

    public bool IsNone => m_begin is null;

    public static QueuedMove Strafe(SideDirection direction) => new(MotionGroundStrafeState.Create, direction);

    public static QueuedMove KnockSideways(SideDirection direction) => new(MotionKnockedSidewaysState.Create, direction);

    /// <summary>Null for no move, and for a lane change off the edge of the road.</summary>
    public MotionState? Begin() => m_begin?.Invoke(m_direction);
}
