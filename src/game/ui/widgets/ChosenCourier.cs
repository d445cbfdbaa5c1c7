namespace Farlane.Game;

/// <summary>The portrait of the courier who runs next.</summary>
public sealed class ChosenCourier : Component
{
    /// <summary>For an event's run, its prize may stand in front.</summary>
    static Characters.Type Runner => FestiveEventManager.IsTicketRun ? Carousel.FrontCharacter : CharacterSelection.OwnedFrontCharacter;

    protected override void OnEnabled()
    {
        EventDispatch.RegisterInterest("RefreshCarousel", this);
        Event_RefreshCarousel();
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    void Event_RefreshCarousel() => Need<Image>().Sprite = MenuCharacterUpgrades.GetCharacterFullImage(Runner);
}
