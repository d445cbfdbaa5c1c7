namespace Farlane.Game;

/// <summary>Counts the kills of one roll, one ride or one chain of homing attacks, and the hits on one boss.</summary>
public sealed class ComboTracker : Component
{
    static uint s_currentRollCombo, s_currentHomingCombo, s_currentBossCombo;

    bool m_wasRiding;

    public static uint Current => s_currentBossCombo != 0 ? s_currentBossCombo : Math.Max(s_currentRollCombo, s_currentHomingCombo);

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnEnemyKilled", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnBossHit", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "OnNewGameStarted", "OnBossBattleEnd", "OnKestroAttackEnd", "ExitMotionRollState");
    }

    // Kills in the vehicle count as rolling ones, and a ride can end in many ways.
    protected override void Step()
    {
        if (m_wasRiding && !SpeedBoost.IsOn)
            EndCombo();
        m_wasRiding = SpeedBoost.IsOn;
    }

    static void Clear() => s_currentRollCombo = s_currentHomingCombo = s_currentBossCombo = 0;

    static void EndCombo()
    {
        if (Current > 1)
            PlayerStats.Count(PlayerStats.StatNames.EnemyStreaks_Total, PlayerStats.StatNames.EnemyStreaks_Run);
        Clear();
    }

    void Event_OnNewGameStarted() => Clear();

    void Event_OnEnemyKilled(Enemy enemy, Enemy.Kill kill)
    {
        if (kill == Enemy.Kill.Rolling)
            s_currentRollCombo++;
        else if (kill == Enemy.Kill.Homing)
            s_currentHomingCombo++;
    }

    void Event_OnKestroAttackEnd() => EndCombo();

    void Event_ExitMotionRollState() => EndCombo();

    void Event_OnBossHit(int score, float successRate) => s_currentBossCombo++;

    void Event_OnBossBattleEnd() => s_currentBossCombo = 0;
}
