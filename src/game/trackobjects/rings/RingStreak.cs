namespace Farlane.Game;

/// <summary>Tells the game when the runner has taken every ring on one way through a streak.</summary>
public sealed class RingStreak : Component
{
    RingGenerator m_ringGenerator = null!;

    protected override void Wake() => m_ringGenerator = Need<RingGenerator>();

    protected override void Step()
    {
        foreach (RingSequence sequence in m_ringGenerator.GetSequences())
        {
            if (!sequence.StreakCompleted)
                continue;
            sequence.GenerateStreakEvent("OnRingStreakCompleted");
            Kestro.RenderManager?.playRingStreakParticles();
        }
    }
}
