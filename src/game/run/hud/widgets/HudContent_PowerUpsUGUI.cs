namespace Farlane.Game;

/// <summary>Offers a head start from the stock in the first seconds of a run, the super one first. Enter takes it too.</summary>
public sealed class HudContent_PowerUpsUGUI : MonoSingleton<HudContent_PowerUpsUGUI>
{
    /// <summary>Goes by itself, and has to call <see cref="OnPowerUpDisplayDone"/> when it is gone.</summary>
    [Authored] QVOnEnablePop m_powerupDisplay = null!;
    [Authored] SceneObject m_superHeadStart = null!;
    [Authored] SceneObject m_regularHeadStart = null!;

    SceneObject? m_offer;

    /// <summary>An offer is up, in the place of the dash meter.</summary>
    public bool PowerUpsAvailable => m_offer is not null;

    public void Initialise()
    {
        if (TutorialSystem.IsTeaching)
            return;
        if (IsInStock(PowerUps.Type.SuperHeadStart))
            ShowSuperHeadStart();
        else if (IsInStock(PowerUps.Type.HeadStart))
            ShowRegularHeadStart();
    }

    public void ShowSuperHeadStart() => Show(m_superHeadStart);

    public void ShowRegularHeadStart() => Show(m_regularHeadStart);

    /// <summary>The button goes at once: a second press must not spend a second head start.</summary>
    public void Hide() => Offer(null);

    public void OnPowerUpDisplayDone()
    {
        Offer(null);
        EventDispatch.GenerateEvent("OnPowerUpDisplayDone");
    }

    protected override void Step()
    {
        if (m_offer is not null && Input.IsPressed(Key.Enter) && GameState.GetMode() == GameState.Mode.Game)
            m_offer.Need<QVButton>(Reach.Children).Submit();

        // It takes no notice while it is still popping up.
        if (m_offer is null && m_powerupDisplay.Object.Active)
            m_powerupDisplay.UnPop();
    }

    protected override void OnDisabled()
    {
        Offer(null);
        m_powerupDisplay.Object.Active = false;
    }

    static bool IsInStock(PowerUps.Type powerUp) => PowerUpsInventory.GetPowerUpCount(powerUp, Carousel.FrontCharacter) > 0;

    void Show(SceneObject offer)
    {
        Offer(offer);
        m_powerupDisplay.Pop();
    }

    void Offer(SceneObject? offer)
    {
        m_offer?.Active = false;
        m_offer = offer;
        m_offer?.Active = true;
    }
}
