namespace Farlane.Game;

/// <summary>Holds the effects that the runner carries, and puts them out whenever a run begins or ends.</summary>
public sealed class ParticleControllerScript : Component
{
    [Authored] public ParticleSystem? m_dashParticles;
    [Authored] public ParticleSystem? m_headstartParticles;
    [Authored] public ParticleSystem? m_MegaHeadStartParticles;
    [Authored] public ParticleSystem? m_respawnParticles;
    [Authored] public ParticleSystem? m_freeRespawnParticles;
    [Authored] public ParticleSystem? m_magnetParticles;
    [Authored] public ParticleSystem? m_shieldParticles;
    [Authored] public ParticleSystem? m_shieldEndParticles;
    [Authored] public ParticleSystem? m_x2PickupParticles;
    [Authored] public ParticleSystem? m_x2PickupEndParticles;
    [Authored] public ParticleSystem? m_RingStreakParticles;
    [Authored] public ParticleSystem? m_VKRGetParticles;
    [Authored] public ParticleSystem? m_GCCGetParticles;
    [Authored] public ParticleSystem? m_DCPieceCollectedParticles;
    [Authored] public ParticleSystem? m_KirrowParticlesLevel1;
    [Authored] public ParticleSystem? m_KirrowParticlesLevel2;
    [Authored] public ParticleSystem? m_KirrowParticlesLevel3;
    [Authored] public ParticleSystem? m_KirrowDashEnd;
    [Authored] public ParticleSystem? m_ringPickup10Particles;
    [Authored] public ParticleSystem? m_ringPickup20Particles;
    [Authored] public ParticleSystem? m_ringPickup50Particles;
    [Authored] public ParticleSystem? m_ringPickup100Particles;
    [Authored] public ParticleSystem? m_goldenEnemiKillParticles;
    [Authored] public ParticleSystem? m_carAppearParticles;
    [Authored] public ParticleConfig? AirborneParticles;
    [Authored] public ParticleConfig? vessikAura;

    /// <summary>Stops and clears a system, and switches its object.</summary>
    public static void ResetParticle(ParticleSystem? objectSet, bool isActive)
    {
        if (!objectSet.Exists)
            return;
        objectSet.Stop();
        objectSet.Clear();
        objectSet.Object.Active = isActive;
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnGameFinished", this);
        EventDispatch.RegisterInterest("OnGameReset", this);
        EventDispatch.RegisterInterest("ResetGameState", this);
        m_respawnParticles?.Transform.LocalPosition = Vector3.Zero;
        m_freeRespawnParticles?.Transform.LocalPosition = Vector3.Zero;
        Transform.LocalPosition = Vector3.Zero;
    }

    protected override void OnDestroyed()
    {
        EventDispatch.UnregisterAllInterest(this);
        if (ParticleManager.Instance.Exists)
            ParticleManager.Instance.RemoveParticleFamily(vessikAura);
    }

    void Event_OnNewGameStarted() => ResetAll();

    void Event_OnGameFinished() => ResetAll();

    void Event_OnGameReset() => ResetAll();

    void Event_ResetGameState(GameState.Mode mode) => ResetAll();

    /// <summary>The effects of the double score and of Kirrow's charge are put out by those who play them.</summary>
    void ResetAll()
    {
        ReadOnlySpan<ParticleSystem?> systems =
        [
            m_dashParticles, m_headstartParticles, m_MegaHeadStartParticles, m_respawnParticles, m_freeRespawnParticles,
            m_magnetParticles, m_shieldParticles, m_shieldEndParticles, m_RingStreakParticles, m_VKRGetParticles,
            m_GCCGetParticles, m_DCPieceCollectedParticles, m_ringPickup10Particles, m_ringPickup20Particles,
            m_ringPickup50Particles, m_ringPickup100Particles, m_goldenEnemiKillParticles, m_carAppearParticles,
        ];
        foreach (ParticleSystem? system in systems)
            ResetParticle(system, isActive: false);
    }
}
