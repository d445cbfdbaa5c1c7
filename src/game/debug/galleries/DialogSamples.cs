/*
 * Turns a dialog's identifier into the call that opens it with values to show. Open asks SampleOf
 * for an action and runs it; null means that DialogStack shows the dialog by its identifier alone.
 * Choosing an action runs nothing yet: the store entries, hints and records it names are looked up
 * when it is called. DialogGallery.Show closes the open dialogs before it comes here.
 */
namespace Farlane.Game;

/// <summary>Opens dialogs with sample values. One that is not named here shows what it finds by itself.</summary>
public static class DialogSamples
{
    /// <summary>
    /// Built anew each time it is asked for, so whatever a dialog does to the mail or its gifts
    /// does not carry over to the next preview.
    /// </summary>
    static UserMessageData SampleMail => new()
    {
        title = "###MAIL_WELCOME_TITLE",
        content = "###MAIL_WELCOME_BODY",
        read = true,
        gifts = [new() { item = StoreContent.CoinStoreId, quantity = 500 }],
    };

    public static void Open(string identifier)
    {
        if (SampleOf(identifier) is { } sample)
            sample();
        else
            DialogStack.ShowDialog(identifier);
    }

    /// <summary>
    /// Identifiers must match to the letter, and a dialog needs an arm only when it cannot fill
    /// itself. An arm may open another dialog than the one asked for, as the one for "Mouse Or
    /// Keyboard Dialog" does. The level-up dialog is shown first and filled afterwards, since its
    /// amounts are set on the component of the shown object. An identifier that starts with
    /// "event_" has to belong to a DialogMode, because First throws when none fits; if no event is
    /// fully loaded, a blank FestiveEvent takes its place.
    /// </summary>
    static Action? SampleOf(string identifier) => identifier switch
    {
        "General Info Dialog" => () => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.ReviveConversion),
        "Age Gate Dialog" => () => Dialog_AgeGate.Display(allowAndroidBackButton: true),
        "Parent Gate Dialog" => () => Dialog_ParentalGate.Display(allowAndroidBackButton: true),
        "Mouse Or Keyboard Dialog" => () => DialogStack.ShowDialog("Controls Review Dialog"),
        "Hint Dialog" => () => Dialog_Hint.Display(DialogContent_Hints.SpecialPriorityHintList[0].MyHint, 0),

        "Character Download Progress Dialog" => () => Dialog_CharacterDownload.Display(Characters.Type.Brannoc, Dialog_CharacterDownload.CloseDialog),
        "Content Download Progress Dialog" => () => Dialog_ContentDownload.Display(Dialog_ContentDownload.CloseDialog),

        "Rewards Dialog" => () => DialogContent_PlayerReward.Display(DialogContent_PlayerReward.Reason.RateMe,
            Entry(StoreContent.DefaultStarOffer), 5, DialogContent_PlayerReward.DialogType.SimpleReward),
        "Character Confirmation Dialog" => () => Dialog_CharacterConfirmation.Display(Characters.Type.Zumbo),
        "Purchase Complete Dialog" => () => Dialog_PurchaseComplete.Display(Goods.Of(Entry("Ring Bundle 3"))),
        "Bundle Purchase Complete" => () => Dialog_BundlePurchaseComplete.Display(Goods.Of(Entry("start_bundle_superkestro"))),
        "Dialog Require Purchase 01" => () => Dialog_RequirePurchase.Display([Entry("Ring Bundle 1")], StoreContent.PaymentMethod.Rings),
        DailySubscription.CountdownDialog or DailySubscription.RewardDialog => () => ShowWithEndOfPass(identifier),
        "Restore Purchases Dialog" => () => Dialog_RestorePurchase.Display([Entry("start_bundle_superkestro")]),

        "Level Up Dialog" => () => DialogStack.ShowDialog(identifier)!.Need<Dialog_LevelUp>().SetRewardAmount(12, 2500, isVKR: false),
        "Daily Spin Dialog" => () => Dialog_WOFReward.Display(Entry("Booster Spring Bonus"), 2),
        "Jackpot Dialog" => () => Dialog_WOFJackpot.Display(Entry(StoreContent.DefaultStarOffer), 25),
        "Cohort Reward Dialog" => () => Dialog_CohortReward.Display([StoreContent.DefaultStarOffer, "Booster Ring Streak"], 12),
        "Star Ring Reward" => () => Dialog_StarRingReward.Display(StarRingsRewards.Reason.FirstLeaderboard),

        "Locked Character Dialog" => () => Dialog_LockedCharacter.Display(Characters.Type.Quennet_Halloween, Dialog_LockedCharacter.eDialogType.locked),
        "Targeted Offer Dialog" => () => Dialog_TargetedOffer.Display(new() { m_storeOfferName = "offer_runner", m_storeEffectName = "bundle_runner" }, 2),
        "Promo Special Event Dialog" => () => Dialog_PromoSpecialEvent.Display(
            new() { itemId = "gift", titles = ["english=A gift"], bodies = ["english=Thank you for a year on the road!"], freeStarRings = 5 }),

        "s_dialog_message" => () => Dialog_Message.Tell("MAILBOX_ALERT", "MAILBOX_CLAIM_FAILED"),
        "s_dialog_message_gift" => () => Dialog_MessageGift.Display(SampleMail),
        "Last Week Prize Dialog" => () => Dialog_LastWeekPrize.ShowRewardPopup(new(4, 10, [new() { item = StoreContent.CashStoreId, quantity = 6 }])),
        "Cloud Conflict Dialog" => OpenCloudConflict,
        "Cloud Conflict Confirmation Dialog" => () => Dialog_CloudConflictConfirmation.Display(Dialog_CloudConflict.RecommendedSaveGame.None, []),

        "Character Event Switch Wait Dialog" => () => Dialog_CharacterEventSwitchWait.Display(Entry("Character Dorrit_Halloween")),
        _ when identifier.StartsWith("event_", StringComparison.Ordinal) => () => PreviewEventDialog(identifier),
        _ => null,
    };

    /// <summary>With the first live event whose content is there.</summary>
    static void PreviewEventDialog(string identifier) => EventDialogController.Preview(
        Enum.GetValues<EventDialogController.DialogMode>().First(mode => EventDialogController.IdentifierOf(mode) == identifier),
        FestiveEventManager.Instance.FestiveEventList().Find(known => known.IsFullyLoaded) ?? new FestiveEvent());

    /// <summary>With the real lists, since the dialog's choice is carried out.</summary>
    static void OpenCloudConflict()
    {
        // Display takes no values, so the check on the shared instance has to run before it.
        DialogContent_CloudConflict.Instance.CheckRecommendedSaveGame();
        Dialog_CloudConflict.Display();
    }

    /// <summary>The record only lends its date: the pass does not count as held by it.</summary>
    static void ShowWithEndOfPass(string identifier)
    {
        // An end one month ahead of the current time gives a countdown something to count.
        var record = new InfoSubscription { lastExpireDateSubscription = DCTime.GetCurrentTime().AddMonths(1) };
        // Has to precede ShowDialog, which is handed only the identifier. TryAdd keeps a record
        // that is already listed, so a pass that is there shows its own date. The sample is not
        // taken out here afterwards, so a second preview finds the first one's date.
        MotraIAPHandler.Instance.listItemsSubscribed.TryAdd(DailySubscription.Instance.GetSkuID(), record);
        DialogStack.ShowDialog(identifier);
    }

    /// <summary>
    /// For names that are known to be in the store: the ! only quiets the null check, and a name
    /// without an entry would hand null to the dialog. Since the actions call this when they run,
    /// the store's content has to be there when a dialog is opened, not when its action is chosen.
    /// </summary>
    static StoreContent.StoreEntry Entry(string name) => StoreContent.GetStoreEntry(name)!;
}
