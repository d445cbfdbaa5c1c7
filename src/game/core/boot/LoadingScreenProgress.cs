namespace Farlane.Game;

/// <summary>The loading screen's bar, its number, and the line that says what the couriers are busy with.</summary>
public sealed class LoadingScreenProgress : Component
{
    const float SharesASecond = 1.5f;

    [Authored] Image m_bar = null!;
    [Authored] Text m_percent = null!;
    [Authored] Text m_state = null!;
    [Authored] List<string> m_stateIds = [];

    float m_shown;

    protected override void OnEnabled() => Show(0);

    protected override void Step()
        => Show(Math.Clamp(LoadingScreenFlow.Instance.ShownProgress, m_shown, m_shown + SharesASecond * Time.RealDelta));

    void Show(float share)
    {
        m_shown = share;
        m_bar.Fill = share;
        m_percent.Content = LanguageUtils.FormatPercent((int)(share * 100));
        m_state.Id = m_stateIds[Math.Min((int)(share * m_stateIds.Count), m_stateIds.Count - 1)];
    }
}
