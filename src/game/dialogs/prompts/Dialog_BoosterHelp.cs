namespace Farlane.Game;

/// <summary>Says what each booster does, with the numbers that hold today.</summary>
public sealed class Dialog_BoosterHelp : Component
{
    [Authored] Text m_springBonusLabel = null!;
    [Authored] Text m_enemyComboLabel = null!;
    [Authored] Text m_ringStreakLabel = null!;
    [Authored] Text m_scoreBonusLabel = null!;
    [Authored] Text m_goldenGrobbitLabel = null!;

    protected override void OnEnabled()
    {
        m_springBonusLabel.Content = StoreTexts.BoosterEffect(PowerUps.Type.Booster_SpringBonus, isShort: false);
        m_enemyComboLabel.Content = StoreTexts.BoosterEffect(PowerUps.Type.Booster_EnemyComboBonus, isShort: false);
        m_ringStreakLabel.Content = StoreTexts.BoosterEffect(PowerUps.Type.Booster_RingStreakBonus, isShort: false);
        m_scoreBonusLabel.Content = StoreTexts.BoosterEffect(PowerUps.Type.Booster_ScoreMultiplier, isShort: false);
        m_goldenGrobbitLabel.Content = StoreTexts.BoosterEffect(PowerUps.Type.Booster_GoldenEnemy, isShort: false);
    }
}
