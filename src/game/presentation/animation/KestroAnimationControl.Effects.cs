namespace Farlane.Game;

public partial class KestroAnimationControl
{
    const float BurstHeight = .5f;

    /// <summary>The splash plays along its own forward direction, which this turns up.</summary>
    static readonly Quaternion s_sploshTurn = Maths.FromAngles(new(270, 0, 0));

    [Authored] KestroParticleSystem m_rollKickupParticles = new();
    [Authored] KestroParticleSystem m_spinParticles = new();
    [Authored] KestroParticleSystem m_groundSlamParticles = new();
    [Authored] KestroParticleSystem m_landingParticles = new();
    [Authored] ParticleSystem? m_splatParticles;
    [Authored] ParticleSystem? m_smashThroughParticles;
    [Authored] ParticleConfig? sploshParticles;
    [Authored] float m_offsetHeightSplosh = -2.5f;

    /// <summary>Only Kovrin, who skates, has these two.</summary>
    [Authored] ParticleSystem? m_runParticlesLeft;
    [Authored] ParticleSystem? m_runParticlesRight;

    SploshState m_sploshState;

    public enum SploshState
    {
        Normal,
        Sploshed,
        Respawned,
    }

    public void OnSlam() => m_groundSlamParticles.Play();

    /// <summary>The end of a jump or of the bounce off an enemy, on a floor.</summary>
    public void OnLanding()
    {
        if (m_hub.StateCharacter == STATE_CHARACTER.CHARACTER)
            m_landingParticles.Play();
    }

    public void PlayEffectSplosh()
    {
        if (sploshParticles is not null)
            ParticleManager.Instance.PlayParticle(sploshParticles, sploshParticles.Transform.ToWorld(Vector3.UnitY * m_offsetHeightSplosh), s_sploshTurn);
        Kestro.AudioControl?.PlaySploshSFX();
        m_sploshState = SploshState.Sploshed;
    }

    public void TriggerRespawnPowerupEffect(bool freeRevive)
    {
        ParticleControllerScript? effects = Kestro.ParticleController;
        if ((freeRevive ? effects?.m_freeRespawnParticles : effects?.m_respawnParticles) is { } effect)
            ParticlePlayer.Play(effect);
    }

    void Event_OnSmashThrough() => OneShotParticleFX(m_smashThroughParticles, attachToWorld: false);

    void StopMoveEffects()
    {
        m_rollKickupParticles.Stop();
        m_spinParticles.Stop();
        m_groundSlamParticles.Stop();
        m_landingParticles.Stop();
    }

    void UpdateEffects(KestroSplineTracker runner)
    {
        bool isBall = m_ballTransform.Object.Active;
        // A dive ends the jump, but a tenth of a second later he would be a ball again.
        bool isRolledUp = isBall && runner.IsDiving || IsBallShown && (m_ball == JumpBall || m_ball == RollBall);
        ShowRolledUp(isRolledUp && (isBall || !IsUnderWay(m_ball!.Value.Start)));
        m_groundSlamParticles.StopWhenOver();
        m_landingParticles.StopWhenOver();
        m_rollKickupParticles.KeepPlaying(isRolledUp && runner.JumpHeight == 0);
        m_spinParticles.KeepPlaying(isRolledUp);
    }

    void ResetEffects()
    {
        Switch(m_splatParticles, isOn: false);
        Switch(m_smashThroughParticles, isOn: false);
        ShowFeetEffects(false);
    }

    /// <summary>The crash burst may hang in the world by now, and would outlive the courier there.</summary>
    void ReleaseEffects()
    {
        m_splatParticles?.Object.Destroy();
        if (sploshParticles is not null && ParticleManager.Instance.Exists)
            ParticleManager.Instance.RemoveParticleFamily(sploshParticles);
    }

    void OneShotParticleFX(ParticleSystem? effect, bool attachToWorld)
    {
        if (effect is null)
            return;
        if (attachToWorld)
            WorldCollector.MarkAsMovable(effect.Object);
        effect.Transform.Place(Transform.Position + Vector3.UnitY * BurstHeight, Transform.Rotation);
        ParticlePlayer.Play(effect);
    }

    void ShowFeetEffects(bool areOn)
    {
        if (m_runParticlesLeft is null || m_runParticlesLeft.IsPlaying == areOn)
            return;
        Switch(m_runParticlesLeft, areOn);
        Switch(m_runParticlesRight, areOn);
    }

    static void Switch(ParticleSystem? effect, bool isOn)
    {
        ParticleControllerScript.ResetParticle(effect, isOn);
        if (isOn)
            effect?.Play();
    }

    /// <summary>An effect of the courier's whose object is active only while it plays.</summary>
    public sealed class KestroParticleSystem
    {
        [Authored] ParticleSystem? m_particles;

        bool m_isPlaying;

        public void Play()
        {
            m_isPlaying = true;
            if (m_particles is not null)
                ParticlePlayer.Play(m_particles);
        }

        /// <summary>When it ends, what is in the air is gone too.</summary>
        public void KeepPlaying(bool shouldPlay)
        {
            if (m_particles is null || m_particles.IsPlaying == shouldPlay)
                return;
            if (shouldPlay)
                Play();
            else
                Stop();
        }

        public void StopWhenOver()
        {
            if (m_isPlaying && m_particles is { IsAlive: false })
                Stop();
        }

        public void Stop()
        {
            m_isPlaying = false;
            Switch(m_particles, isOn: false);
        }
    }
}
