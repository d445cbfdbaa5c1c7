/*
 * Runs one loaded boss through his battle. Wake collects his controllers and stages and only then
 * listens for events; Start warms the weapon pool. Each OnBossBattlePhaseStart brings an index
 * into the Phases of BossBattleSystem: Prepare does what happens once in that phase, then the
 * stages are switched on or off by the phase type. Missiles and mines share one pool, so emptying
 * it clears both.
 */
using static Farlane.Game.BossBattleSystem.Phase;

namespace Farlane.Game;

/// <summary>The root of a loaded boss: as each phase begins, it shows or hides him and switches on the stage that plays it.</summary>
public sealed class Boss : MonoSingleton<Boss>
{
    /// <summary>
    /// BossState searches from the object with this tag for the Boss; when it finds none, it
    /// unloads the scene again.
    /// </summary>
    public const string ROOT_TAG = Tags.BossRoot;

    const int MostOfOneWeapon = 8;

    [Authored] public string m_referenceName = "";
    [Authored] public Sprite? m_logo;
    [Authored] public string m_dodgeHintStringID = "";
    [Authored] public string m_attackHintStringID = "";

    /// <summary>The line below his name.</summary>
    [Authored] public string m_titleStringID = "";

    [Authored] ObjectPool m_pool = null!;
    [Authored] Transform m_lookAtPoint = null!;

    BossMissileChase m_missileChase = null!;
    BossMineDeployment m_mineDeployment = null!;
    BossFlyBy m_flyby = null!;
    BossFlyOff m_flyOff = null!;
    BossAttack m_attack = null!;

    public Transform LookAtPoint => m_lookAtPoint;
    public BossVisualController VisualController { get; private set; } = null!;
    public BossAnimationController AnimationController { get; private set; } = null!;
    public BossAudioController AudioController { get; private set; } = null!;
    public LaneWarnings Warnings { get; private set; } = null!;

    public static Boss? GetInstance() => Instance;

    public BossAttack AttackPhase() => m_attack;

    protected override void Wake()
    {
        base.Wake();
        VisualController = Need<BossVisualController>();
        AnimationController = Need<BossAnimationController>();
        AudioController = Need<BossAudioController>();
        Warnings = Need<LaneWarnings>();
        m_missileChase = Need<BossMissileChase>();
        m_mineDeployment = Need<BossMineDeployment>();
        m_flyby = Need<BossFlyBy>();
        m_flyOff = Need<BossFlyOff>();
        m_attack = Need<BossAttack>();
        EventDispatch.RegisterInterests(this, "OnBossBattlePhaseStart", "OnKestroRespawn");
    }

    protected override void Start() => StartRoutine(WarmWeapons());

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The dispatcher outlives his scene, which is unloaded after a battle, and would go on
        // calling a destroyed boss.
        EventDispatch.UnregisterAllInterest(this);
    }

    void Event_OnBossBattlePhaseStart(int currentPhase)
    {
        BossBattleSystem.Phase phase = BossBattleSystem.Instance.Phases[currentPhase];
        // Comes before the switches, so that the mines get their StartBehaviour before they are
        // enabled.
        Prepare(phase);

        Types type = phase.Type;
        // The switches are set in every phase, so a stage needs no other code to end it. In
        // Vulnerable, for example, he is visible with attack and fly-off on and the rest off; in
        // Leave he is hidden and no stage is on.
        VisualController.Visible = type is not (Types.Arrive or Types.TransitionToAttack1 or Types.Leave or Types.Finish);
        m_missileChase.Enabled = type is Types.Attack1Intro or Types.Attack1;
        if (m_missileChase.Enabled)
            m_missileChase.SetGameplay(phase.m_attackSettings, m_pool);
        m_mineDeployment.Enabled = type is Types.TransitionToAttack2 or Types.Attack2;
        m_flyby.Enabled = type == Types.Intro;
        m_attack.Enabled = type == Types.Vulnerable;
        m_flyOff.Enabled = type is Types.TransitionToVulnerable or Types.Vulnerable;
    }

    /// <summary>A revive or a spent shield clears the road, which does not know the weapons. One that stayed, or was about to leave, would hit him again.</summary>
    void Event_OnKestroRespawn()
    {
        m_missileChase.HoldFire();
        TakeBackWeapons();
    }

    /// <summary>Wakes each weapon once while the runner is still in the air, so that the fight allocates nothing.</summary>
    IEnumerator WarmWeapons()
    {
        // A copy, because the loop spans several frames and the pool may change meanwhile.
        foreach (SceneObject template in m_pool.Templates.ToArray())
        {
            // All eight must be out at once: if each were taken back first, the pool could hand
            // out the same object again.
            for (int i = 0; i < MostOfOneWeapon; i++)
                m_pool.Spawn(template, Transform.Position, Quaternion.Identity);
            // One kind per frame spreads the cost: three templates take three frames.
            TakeBackWeapons();
            yield return null;
        }
    }

    void TakeBackWeapons()
    {
        // Despawn shortens the list, so the first entry is taken until none is left; a foreach
        // would trip over the change.
        while (m_pool.Spawned.Count > 0)
            m_pool.Despawn(m_pool.Spawned[0]);
    }

    void Prepare(BossBattleSystem.Phase phase)
    {
        switch (phase.Type)
        {
            case Types.Intro:
                BossBattleSystem.Instance.RecordEncounter();
                break;
            case Types.TransitionToAttack2:
                m_mineDeployment.StartBehaviour(phase.Duration);
                FrontCamera.Instance.TransitionToBackCamera(phase.Duration, m_lookAtPoint);
                break;
            case Types.Attack2:
                m_mineDeployment.SetGameplay(phase.m_attackSettings, m_pool);
                break;
            case Types.Finish:
                Kestro.ScoreAnchor?.Active = false;
                break;
        }
    }
}
