namespace Farlane.Game;

/// <summary>The air that streams past the runner in a spring flight.</summary>
public sealed class AirborneParticles : Component
{
    /// <summary>The ground would cut its long streaks off flat, so they fade between these heights over it, in metres.</summary>
    const float UnseenBelow = 4, WholeFrom = 10;

    static ParticleConfig? Airstream => Kestro.ParticleController?.AirborneParticles;

    protected override void Start() => EventDispatch.RegisterInterests(this, "OnSpringStart", "OnSpringEnd", "ResetGameState");

    protected override void Step()
    {
        if (Airstream?.ParentParticleSystem is { IsPlaying: true } wind)
            wind.Tint = wind.Tint with { A = Utils.MapValue(Kestro.Tracker!.HeightAboveLowGround, UnseenBelow, WholeFrom, 0, 1) };
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_OnSpringStart(SpringTV.Type springType) => Airstream?.PlayParticle();

    void Event_OnSpringEnd() => Airstream?.StopPlaying();

    // A flight that the player quits never ends.
    void Event_ResetGameState(GameState.Mode mode) => Airstream?.StopPlaying();
}
