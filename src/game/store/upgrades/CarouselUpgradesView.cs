namespace Farlane.Game;

/// <summary>Name and picture of the courier in front, in fields for a page's bindings.</summary>
public sealed class CarouselUpgradesView : Component
{
    [Authored] CallbackList m_onSelectedCharacterChanged = new();

    public Sprite? m_selectedCharImage;
    public string m_selectedCharName = "";

    public void Refresh()
    {
        m_selectedCharName = CharacterContentManager.GetLocalisedName(Carousel.FrontCharacter);
        m_selectedCharImage = MenuCharacterUpgrades.GetCharacterFullImage(Carousel.FrontCharacter);
        m_onSelectedCharacterChanged.Run();
    }

    protected override void OnEnabled()
    {
        Refresh();
        EventDispatch.RegisterInterest("RefreshCarousel", this);
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    void Event_RefreshCarousel() => Refresh();
}
