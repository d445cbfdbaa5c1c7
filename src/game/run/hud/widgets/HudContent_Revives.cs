namespace Farlane.Game;

/// <summary>Tells a player who owns a free revive so, once a run.</summary>
public sealed class HudContent_Revives : MonoSingleton<HudContent_Revives>
{
    [Authored] QVSlideAnimator m_revivesDisplay = null!;
    [Authored] float m_displayTime = 2;

    float m_displayTimer;

    public bool IsShowing => m_displayTimer > 0;

    public void Initialise()
    {
        if (IsRunning && PowerUpsInventory.GetPowerUpCount(PowerUps.Type.FreeRevive, Carousel.FrontCharacter) > 0)
            ShowDisplay();
    }

    public void ShowDisplay()
    {
        m_displayTimer = m_displayTime;
        m_revivesDisplay.Object.Active = true;
        m_revivesDisplay.SlideOn();
    }

    public void HideDisplay()
    {
        m_displayTimer = 0;
        m_revivesDisplay.SlideOff();
    }

    protected override void Step()
    {
        if (m_displayTimer <= 0)
            return;
        m_displayTimer -= Time.Delta;
        if (m_displayTimer <= 0)
            HideDisplay();
    }

    protected override void OnDisabled()
    {
        m_displayTimer = 0;
        m_revivesDisplay.Object.Active = false;
    }
}
