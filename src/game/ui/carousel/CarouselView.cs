namespace Farlane.Game;

/// <summary>The courier in front and his two neighbours, in fields for a page's bindings.</summary>
public sealed class CarouselView : Component
{
    [Authored] CallbackList m_onSelectedCharacterChanged = new();

    public Sprite? m_prevCharImage, m_selectedCharImage, m_nextCharImage;
    public bool m_prevCharLock, m_selectedCharLock, m_nextCharLock;
    public string m_selectedCharName = "";
    public string m_selectedCharDescription = "";
    public bool m_shouldShowUpgradeButton = true;

    public void Refresh()
    {
        Characters.Type front = Carousel.FrontCharacter;
        StoreContent.StoreEntry? entry = StoreContent.GetStoreEntryForCharacter(front);
        (m_selectedCharImage, m_selectedCharLock) = Describe(front);
        m_selectedCharName = CharacterContentManager.GetLocalisedName(front);
        m_selectedCharDescription = entry is null ? "" : QVLanguage.Strings.GetString(entry.m_description);
        m_shouldShowUpgradeButton = !m_selectedCharLock && TutorialSystem.instance()?.isTutorialFinished() == true;
        if (StoreContent.StoreInitialised)
        {
            (m_prevCharImage, m_prevCharLock) = Describe((Characters.Type)Carousel.PeekPrevious());
            (m_nextCharImage, m_nextCharLock) = Describe((Characters.Type)Carousel.PeekNext());
        }
        m_onSelectedCharacterChanged.Run();
    }

    protected override void OnEnabled()
    {
        Refresh();
        EventDispatch.RegisterInterests(this, "RefreshCarousel", "FestiveEventIntroduced", "FestiveEventActivated", "FestiveEventEnded");
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    static (Sprite? Portrait, bool IsLocked) Describe(Characters.Type character)
        => (CharacterContentManager.GetUISprite(character), !CharacterState.CharacterUnlocked(character));

    void Event_RefreshCarousel() => Refresh();

    void Event_FestiveEventIntroduced() => Refresh();

    void Event_FestiveEventActivated() => Refresh();

    void Event_FestiveEventEnded() => Refresh();
}
