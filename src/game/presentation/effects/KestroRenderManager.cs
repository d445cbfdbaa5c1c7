namespace Farlane.Game;

/// <summary>Plays the effects that the runner carries: those of his powers while they last, and a burst for what he collects.</summary>
public sealed class KestroRenderManager : Component
{
    [Authored] public Colour m_trailColor = Colour.White;

    CharacterAnimationControl m_hub = null!;
    ParticleControllerScript m_effects = null!;

    /// <summary>The rush at a boss looks like a dash.</summary>
    public static bool ShowsDash => SpeedBoost.IsDash || Boss.GetInstance()?.AttackPhase() is { AttackTimerActive: true };

    public void playRingStreakParticles() => Restart(m_effects.m_RingStreakParticles);

    public void playVKRCollectedParticles() => Restart(m_effects.m_VKRGetParticles);

    public void playGCCCollectedParticles() => Restart(m_effects.m_GCCGetParticles);

    public void playDCPieceCollectedParticles() => Restart(m_effects.m_DCPieceCollectedParticles);

    protected override void Wake()
    {
        m_effects = Need<ParticleControllerScript>(Reach.AllChildren);
        m_hub = CharacterAnimationControl.Instance;
        m_hub.OnEnterMotionDashMeter += showCarAppearParticles;
        EventDispatch.RegisterInterests(this,
            "OnMagnetPickupActivated", "OnMagnetPickupDeactivated", "OnShieldPickupActivated", "OnShieldPickupDeactivated",
            "OnX2PickupActivated", "OnX2PickupDeactivated", "OnRingPickupActivated");
    }

    protected override void Step()
    {
        bool isHeadstart = SpeedBoost.IsHeadstart && !HeadstartMonitor.Instance.isHeadstartNearlyFinished();
        bool isSuper = isHeadstart && HeadstartMonitor.Instance.isSuperHeadstart();
        Switch(m_effects.m_dashParticles, ShowsDash);
        Switch(m_effects.m_headstartParticles, isHeadstart && !isSuper, ParticlePlayer.Important.Yes);
        Switch(m_effects.m_MegaHeadStartParticles, isSuper, ParticlePlayer.Important.Yes);
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        m_hub.OnEnterMotionDashMeter -= showCarAppearParticles;
    }

    /// <summary>One that plays already is left alone.</summary>
    static void Switch(ParticleSystem? effect, bool isOn, ParticlePlayer.Important important = ParticlePlayer.Important.No)
    {
        if (!isOn)
            ParticlePlayer.Stop(effect);
        else if (effect is { IsPlaying: false })
            ParticlePlayer.Play(effect, important);
    }

    static void End(ParticleSystem? effect, ParticleSystem? farewell)
    {
        Switch(effect, isOn: false);
        Switch(farewell, isOn: true);
    }

    static void Restart(ParticleSystem? burst)
    {
        burst?.Stop();
        ParticlePlayer.Play(burst);
    }

    void showCarAppearParticles()
    {
        if (m_hub.CheckAnimationWithCar() || m_effects.m_carAppearParticles is not { } burst)
            return;
        burst.Object.Active = true;
        burst.Play();
    }

    void Event_OnMagnetPickupActivated() => Switch(m_effects.m_magnetParticles, isOn: true);

    void Event_OnMagnetPickupDeactivated() => Switch(m_effects.m_magnetParticles, isOn: false);

    void Event_OnShieldPickupActivated() => Switch(m_effects.m_shieldParticles, isOn: true);

    void Event_OnShieldPickupDeactivated() => End(m_effects.m_shieldParticles, m_effects.m_shieldEndParticles);

    void Event_OnX2PickupActivated() => Switch(m_effects.m_x2PickupParticles, isOn: true);

    void Event_OnX2PickupDeactivated() => End(m_effects.m_x2PickupParticles, m_effects.m_x2PickupEndParticles);

    void Event_OnRingPickupActivated(int ringCount)
    {
        ParticleSystem? burst = ringCount switch
        {
            10 => m_effects.m_ringPickup10Particles,
            20 => m_effects.m_ringPickup20Particles,
            50 => m_effects.m_ringPickup50Particles,
            100 => m_effects.m_ringPickup100Particles,
            _ => null,
        };
        ParticlePlayer.Play(burst, ParticlePlayer.Important.Yes);
    }
}
