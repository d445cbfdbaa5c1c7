namespace Farlane.Game;

/// <summary>The air that streams past the runner in a spring flight.</summary>
public sealed class AirborneParticles : Component
{
    static ParticleConfig? Airstream => Kestro.ParticleController?.AirborneParticles;

    protected override void Start()
        => EventDispatch.RegisterInterests(this, "OnSpringStart", "OnSpringEnd", "ResetGameState", "OnBossAttackGestureStart", "OnBossBattleEnd");

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_OnSpringStart(SpringTV.Type springType) => Airstream?.PlayParticle();

    void Event_OnSpringEnd() => Airstream?.StopPlaying();

    // It would lie over the boss while the two hang still.
    void Event_OnBossAttackGestureStart() => Airstream?.StopPlaying();

    void Event_OnBossBattleEnd() => Airstream?.PlayParticle();

    // A flight that the player quits never ends.
    void Event_ResetGameState(GameState.Mode mode) => Airstream?.StopPlaying();
}
