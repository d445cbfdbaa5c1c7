/*
 * Arms a spring when it is enabled and disarms it at the first collision, which also starts its
 * animation and shrinks its sign. Where it leads is stored in the SpringTV, so SetTV must run
 * before the getters or OnCollision. The booster aura is refreshed on enabling and again when a
 * new game starts.
 */
namespace Farlane.Game;

/// <summary>Throws the runner to the next section. It fires once.</summary>
public sealed class Spring : SpawnableObject
{
    [Authored] ParticleSystem? m_boosterParticles;
    [Authored] Animator? m_animator;

    Collider? m_collider;
    SpringTV m_tv = null!;

    public void SetTV(SpringTV tv)
    {
        m_tv = tv;
        tv.Object.MoveTo(Object);
    }

    public SpringTV.Type GetSpringType() => m_tv.SpringType;

    public int GetDestination() => m_tv.SpringDestination;

    public SpringTV.CreateFlags GetCreateFlags() => m_tv.SpringCreateFlags;

    public void OnCollision()
    {
        // Stays off until the next OnEnabled, so one spring cannot fire twice in between.
        m_collider?.Enabled = false;
        m_animator?.Trigger("Triggered");
        m_tv.ClearTheWay();
    }

    protected override void Wake()
    {
        m_collider = Get<Collider>(Reach.AllChildren);
        ParticleControllerScript.ResetParticle(m_boosterParticles, isActive: false);
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
    }

    protected override void OnEnabled()
    {
        m_collider?.Enabled = true;
        StartRoutine(ShowBoosterAura());
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    // The first springs of a run stand before its boosters are chosen.
    void Event_OnNewGameStarted()
    {
        // A spring that is not running is skipped here; OnEnabled starts the same routine for it
        // later.
        if (IsRunning)
            StartRoutine(ShowBoosterAura());
    }

    IEnumerator ShowBoosterAura()
    {
        // Waits a frame, so the booster is read after the rest of the current frame's work.
        yield return null;
        bool isBoosted = Boosters.IsBoosterActive(PowerUps.Type.Booster_SpringBonus);
        ParticleControllerScript.ResetParticle(m_boosterParticles, isBoosted);
        if (isBoosted)
            m_boosterParticles?.Play();
    }
}
