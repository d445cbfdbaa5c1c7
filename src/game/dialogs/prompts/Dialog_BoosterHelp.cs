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
        m_springBonusLabel.Id = "BOOSTERS_DESC_SPRING_BOOSTER";
        m_enemyComboLabel.Id = "BOOSTERS_DESC_COMBO_BOOSTER";
        m_ringStreakLabel.Id = "BOOSTERS_DESC_STREAK_BOOSTER";

        // Rounded: as a float, a multiplier of 1.2 would read 20.000008%.
        float percent = MathF.Round(Boosters.ScoreMultiplier * 100 - 100, 2);
        m_scoreBonusLabel.Content = QVLanguage.Strings.Format("BOOSTERS_DESC_SCORE_BOOSTER", percent);
        m_goldenGrobbitLabel.Content = QVLanguage.Strings.Format("BOOSTERS_DESC_GOLDEN_GROBBIT", Boosters.GoldenEnemyScoreMultipler);
    }
}
