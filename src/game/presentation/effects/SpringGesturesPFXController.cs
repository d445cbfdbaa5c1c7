namespace Farlane.Game;

/// <summary>A burst for each gesture that succeeds in a spring flight, each greater than the last: its children, by the number that ends their names.</summary>
public sealed class SpringGesturesPFXController : Component
{
    ParticleSystem[] m_particleLevels = [];
    int m_nextPFXToPlay;

    protected override void Wake()
    {
        m_particleLevels = [.. Object.Children.Select(child => child.Get<ParticleSystem>()).OfType<ParticleSystem>().OrderBy(LevelOf)];
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "OnGameFinished", "OnGameReset", "ResetGameState", "OnSpringStart", "OnSingleSpringGestureSuccess");
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    static int LevelOf(ParticleSystem burst)
    {
        ReadOnlySpan<char> name = burst.Object.Name;
        return int.Parse(name[(name.LastIndexOfAnyExceptInRange('0', '9') + 1)..]);
    }

    void Event_OnSpringStart(SpringTV.Type springType) => m_nextPFXToPlay = 0;

    void Event_OnSingleSpringGestureSuccess(CartesianDir direction)
    {
        if (m_nextPFXToPlay < m_particleLevels.Length)
            ParticlePlayer.Play(m_particleLevels[m_nextPFXToPlay++], ParticlePlayer.Important.Yes);
    }

    void Event_OnNewGameStarted() => ResetAll();

    void Event_OnGameFinished() => ResetAll();

    void Event_OnGameReset() => ResetAll();

    void Event_ResetGameState(GameState.Mode mode) => ResetAll();

    void ResetAll()
    {
        foreach (ParticleSystem level in m_particleLevels)
            ParticleControllerScript.ResetParticle(level, isActive: false);
    }
}
