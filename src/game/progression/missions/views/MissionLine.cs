namespace Farlane.Game;

/// <summary>A mission at a glance, where there is nothing to press: before a run, on the HUD and at a revive.</summary>
public sealed class MissionLine : Component
{
    [Authored] Image m_icon = null!;
    [Authored] Text m_description = null!;
    [Authored] Text? m_progress;

    public void Fill(MissionTracker.ActiveMission mission)
    {
        m_icon.Sprite = mission.m_spec.m_icon;
        m_description.Content = MissionTracker.GetMissionDescriptionText(mission);
        m_progress?.Content = MissionUtils.FormatProgress(mission, MissionUtils.GetMissionProgress(mission));
    }

    public void FillWithRemaining(MissionTracker.ActiveMission mission)
    {
        Fill(mission);
        m_progress?.Content = QVLanguage.Strings.Format("REVIVE_REMAINING", LanguageUtils.FormatNumber(MissionUtils.GetAmountLeft(mission)));
    }
}
