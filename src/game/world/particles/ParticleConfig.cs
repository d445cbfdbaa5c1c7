namespace Farlane.Game;

/// <summary>Makes a template playable by the <see cref="ParticleManager"/>, and says when a play of it is over.</summary>
public sealed class ParticleConfig : Component
{
    float m_secondsLeft;
    Transform? m_followed;
    bool m_followsRotation;

    /// <summary>The root system of the effect; the one on its own object unless content names another.</summary>
    [Authored]
    public ParticleSystem ParentParticleSystem
    {
        get => field ??= Need<ParticleSystem>(Reach.AllChildren);
        set;
    }

    /// <summary>How many copies are made in advance when the manager lists it.</summary>
    [Authored] public int ObjectPrepare { get; set; } = 1;
    [Authored] public ParticleManager.DurationConfig DurationConfig { get; set; }
    [Authored] public float CustomTimeDuraion { get; set; } = 1;

    bool IsTimed => DurationConfig is ParticleManager.DurationConfig.ParentDuraion or ParticleManager.DurationConfig.CustomDuration;

    internal bool IsOver => IsTimed
        ? m_secondsLeft <= 0
        : DurationConfig == ParticleManager.DurationConfig.IsMainPlaying && !ParentParticleSystem.IsPlaying;

    public void PlayParticle()
    {
        Object.Active = true;
        ParentParticleSystem.Play();
    }

    public void StopPlaying()
    {
        if (!this.Exists)
            return;
        Object.Active = false;
        ParentParticleSystem.Stop();
        if (ParticleManager.Instance.Exists)
            ParticleManager.Instance.Forget(this);
    }

    /// <summary>A play with a fixed time is only put where the followed thing is now.</summary>
    internal void Begin(Transform? followed, bool followsRotation)
    {
        (m_followed, m_followsRotation) = (followed, followsRotation);
        Follow();
        if (IsTimed)
            m_followed = null;
        m_secondsLeft = DurationConfig == ParticleManager.DurationConfig.CustomDuration ? CustomTimeDuraion : ParentParticleSystem.Duration;
        PlayParticle();
    }

    internal void Continue()
    {
        m_secondsLeft -= Time.Delta;
        Follow();
    }

    void Follow()
    {
        if (!m_followed.Exists)
            return;
        Transform.Position = m_followed.Position;
        if (m_followsRotation)
            Transform.Rotation = m_followed.Rotation;
    }
}
