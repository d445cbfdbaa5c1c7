namespace Farlane.Game;

/// <summary>Zumbo's vehicle gives out under him: a bang, and it is left behind.</summary>
public sealed class ZumboCarAnimationControl : ExplodingCarAnimationControl
{
    const float BangBeforeDropBack = .2f;

    Alarm m_bang;

    protected override float KeepPaceSeconds => Times.TimeBeginStopZumboCar;
    protected override float DropBackSeconds => Times.TimeDelayZumboStartThrow;

    protected override void Step()
    {
        base.Step();
        if (m_bang.Rings())
            activeParticle(true);
    }

    protected override void ShowDashExit() => m_bang.Set(KeepPaceSeconds - BangBeforeDropBack);

    protected override void StopLeaving()
    {
        base.StopLeaving();
        m_bang.Cancel();
    }
}
