namespace Farlane.Game;

/// <summary>A tip on the loading screen, and another one when the wait is long.</summary>
public sealed class LoadingScreenHints : Component
{
    [Authored] SceneObject m_panel = null!;
    [Authored] Text m_text = null!;
    [Authored] Image m_icon = null!;
    [Authored] AgeRestriction.RestrictedFeature m_ageGateFeature;
    [Authored] float m_secondsEach = 4;

    double m_nextHintTime;

    protected override void OnEnabled() => ShowNext();

    protected override void Step()
    {
        // At the boot the hints may come later than the screen.
        if (!m_panel.Active || Time.RealNow >= m_nextHintTime)
            ShowNext();
    }

    void ShowNext()
    {
        m_panel.Active = DialogContent_Hints.Instance.Exists && !AgeRestriction.IsRestricted(m_ageGateFeature);
        if (!m_panel.Active)
            return;
        DialogContent_Hints.Hint hint = DialogContent_Hints.GetLoadingHint();
        m_text.Id = hint.m_description;
        m_icon.Override = hint.m_image;
        m_nextHintTime = Time.RealNow + m_secondsEach;
    }
}
