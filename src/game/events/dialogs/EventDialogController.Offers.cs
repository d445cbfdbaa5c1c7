using System.Globalization;
using static Farlane.Game.EventProgress;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// The prize for less: on the way to it, and a last time when the event is lost.
public sealed partial class EventDialogController
{
    /// <summary>"NightRun%50": the event and the share of its tokens for which the last offer was made.</summary>
    const string m_lastOfferSeenPropertyId = "lastSeenEventOffer";

    /// <summary>Of the offer that the main menu shows next; 0 for none.</summary>
    float m_pendingOfferTriggerPercentage;

    /// <summary>The entry that the last offer sells.</summary>
    string? m_forcedFinalPrizeOveride;

    StoreEntry? ForcedPrize => GetStoreEntryNoAsserts(m_forcedFinalPrizeOveride, Identifiers.Name, allowOveride: false);

    /// <summary>After each token.</summary>
    public void ProcessEventPrizeDiscountOffers()
    {
        if (FestiveEventManager.GetFestiveEvent() is { ReachedOverride: { } offer } current && LastOfferSeen(current) < offer.percentageComplete)
            m_pendingOfferTriggerPercentage = offer.percentageComplete;
    }

    public void Trigger_StartPurchaseOfEventReward() => AskToBuy(FestiveEventManager.GetFestiveEvent()?.GetRewardItem(allowOveride: true));

    public void Trigger_StartPurchaseOfExpiredEventReward()
    {
        if (s_recentlyExpiredFestiveEvent is { } lost)
            AskToBuy(ForcedPrize ?? lost.GetRewardItem(allowOveride: true));
    }

    /// <summary>Whoever has reached no offer gets the first.</summary>
    public void Trigger_FailureDialogClosed()
    {
        if (s_recentlyExpiredFestiveEvent is not { } lost)
            return;
        m_pendingOfferTriggerPercentage = 0;
        bool hasOffer = lost.DisplayPrizeBuyOptionOnTicketDialog
            && lost.m_lRewardOverides.Count > 0
            && lost.GetRewardItem(allowOveride: false) is not null
            && LoadStateFromSaveGame(lost) == EventInteractionState.Failed;
        if (!hasOffer)
        {
            Trigger_DeclineConfirmed();
            return;
        }
        m_forcedFinalPrizeOveride = (lost.ReachedOverride ?? lost.m_lRewardOverides[0]).reward.rewardIdentifier;
        Display(DialogMode.LastChanceOffer, lost);
    }

    public void Trigger_OnFinalOfferClose()
    {
        if (s_recentlyExpiredFestiveEvent is { } lost)
            Display(DialogMode.DeclineOffer, lost);
    }

    public void Trigger_DeclineConfirmed()
    {
        FestiveEvent? lost = s_recentlyExpiredFestiveEvent;
        s_recentlyExpiredFestiveEvent = null;
        m_forcedFinalPrizeOveride = null;
        lost?.ClearEventProductOverides();
        EventDispatch.GenerateEvent("RefreshCarousel");
    }

    /// <summary>The next round of an event has the same name, and makes its offers anew.</summary>
    public static void ForgetOffersOf(FestiveEvent fe)
    {
        if (LastOfferSeen(fe) > 0)
            RecordOfferSeen(fe, 0);
    }

    static float LastOfferSeen(FestiveEvent fe)
    {
        if (PropertyStore.ActiveProperties.GetString(m_lastOfferSeenPropertyId)?.Split('%') is not [var name, var share] || name != fe.m_sEventName)
            return 0;
        return float.TryParse(share, CultureInfo.InvariantCulture, out float seen) ? seen : float.MaxValue;
    }

    static void RecordOfferSeen(FestiveEvent fe, float percentage)
    {
        PropertyStore.Store(m_lastOfferSeenPropertyId, $"{fe.m_sEventName}%{percentage}");
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    static void AskToBuy(StoreEntry? prize)
    {
        if (prize is not { m_type: EntryType.Character } || CharacterState.CharacterUnlocked(prize.m_character))
            return;
        CharacterSelection.Instance.m_characterPendingConfirmation = prize.m_character;
        CharacterSelection.Instance.m_storeEntryOverrideID = prize.m_identifier;
        Dialog_CharacterConfirmation.Display(prize.m_character);
    }

    void ShowArmedOffer()
    {
        if (m_pendingOfferTriggerPercentage == 0 || IsProgressComplete || FestiveEventManager.GetFestiveEvent() is not { } current)
            return;
        if (current.ReachedOverride is not null && current.GetRewardItem(allowOveride: false) is not null)
        {
            Display(DialogMode.PrizeOffer, current);
            RecordOfferSeen(current, m_pendingOfferTriggerPercentage);
        }
        m_pendingOfferTriggerPercentage = 0;
    }

    /// <summary>The dialog that has sold the prize makes way for the courier's welcome.</summary>
    void Event_OnStorePurchaseCompleted(StoreEntry? entry, StorePurchases.Result result)
    {
        if (result != StorePurchases.Result.Success || entry?.m_identifier != NewOfferStoreEntryID)
            return;
        DialogMode? mode = s_currentDisplayParams?.DisplayMode;
        if (mode == DialogMode.LastChanceOffer)
            Trigger_DeclineConfirmed();
        if (mode is DialogMode.TicketEntry or DialogMode.PrizeOffer or DialogMode.LastChanceOffer)
            CloseCurrent();
    }
}
