/*
 * Turns a request, which is a mode and an event, into the static texts, pictures and numbers that
 * the dialogs bind to. Populate fills them before the dialog is shown and calls UpdateLiveValues,
 * which Step then repeats while the request is open, so that timers and ticket counts move. The
 * dialogs share one set of values, so filling them for a new request overwrites what the last one
 * showed.
 */
using static Farlane.Game.FestiveEvent;
using static Farlane.Game.FestiveEventLocalisation;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// What the open dialog shows. It reads these in every frame.
public sealed partial class EventDialogController
{
    [Authored] string m_eventTimeLeftLocID = "EVENT_TIME_LEFT";
    [Authored] string m_nextTicketLocID = "DEFAULT_EVENT_TICKETS_LEFT";

    public static string TitleText { get; private set; } = "#TITLE#";
    public static string SubtitleText { get; private set; } = "#SUBTITLE#";
    public static string BodyOneText { get; private set; } = "#BODY TEXT#";
    public static string BodyTwoText { get; private set; } = "#BODY TEXT2#";
    public static Texture? LargeEventArt { get; private set; }
    public static Texture? SmallEventArt { get; private set; }

    /// <summary>The crossover event sells no tickets, and no revives.</summary>
    public static bool isWockleEvent { get; private set; }

    public static string CountText { get; private set; } = "1000";
    public static string CollectedDisplayText { get; private set; } = "0/1000";
    public static float ProgressBarValue { get; private set; } = 1;

    /// <summary>The event's time, or that until the next ticket while the player has none.</summary>
    public static string TimerText { get; private set; } = "0d 0h 0m 0s";
    public static float TimerBarValue { get; private set; } = 1;
    public static bool TimerActive { get; private set; }

    public static bool ShowsTickets { get; private set; } = true;
    /// <summary>
    /// The opposite of the timer: the ticket count gives way while the player waits for a ticket.
    /// It is also true for an event without tickets, but there ShowsTickets is false.
    /// </summary>
    public static bool TicketCountActive => !TimerActive;
    public static string TicketCountText { get; private set; } = "3/3";
    public static string RunCostText { get; private set; } = "1";
    /// <summary>
    /// Set by StartTicketVKR and cleared by EndTicketVKR, not by Populate, so its state carries
    /// over from one dialog to the next.
    /// </summary>
    public static bool TicketLoading { get; private set; }
    public static bool TicketInteractable => !TicketLoading;
    public static bool VideoAdActive { get; private set; } = true;

    /// <summary>Of the prize itself.</summary>
    public static Sprite? RewardSprite { get; private set; }
    public static string RewardName { get; private set; } = "";
    public static bool ShowAlternativeReward { get; private set; }
    public static Sprite? AlternativeRewardSprite { get; private set; }
    public static bool ShowAlternativeRewardCount { get; private set; }
    public static int AlternativeRewardCount { get; private set; }

    public static bool BuyButtonActive { get; private set; } = true;
    public static string DiscountAmountText { get; private set; } = "50%";
    /// <summary>
    /// Also decides which purchase closes the dialog: a completed one is matched against this
    /// identifier.
    /// </summary>
    public static string? NewOfferStoreEntryID { get; private set; }
    public static string? OldOfferStoreEntryID { get; private set; }

    /// <summary>By a format with days, hours, minutes and seconds.</summary>
    public static string FormatTime(string formatID, TimeSpan time)
        => QVLanguage.Strings.Format(formatID, time.Days, time.Hours, time.Minutes, time.Seconds);

    void Populate(DisplayParams request)
    {
        FestiveEvent fe = request.FEvent;
        isWockleEvent = fe.m_sEventName.Contains("Wockle");
        ShowsTickets = fe.IsTicketEvent;
        LargeEventArt = fe.LoadTexture(TextureAssetRef.Content_UI_MainImage);
        SmallEventArt = fe.LoadTexture(TextureAssetRef.Content_UI_ProgressionIcon_frontEnd);
        fe.SetHasGotTimerOverride(DoesEventStringExist(fe, EventStrings.TIMER_OVERRIDE));
        PopulateTexts(request);
        PopulateProgress(request);
        PopulateReward(fe);
        PopulateOffer(request);
        // Has to follow the lines above, because it reads ShowsTickets and the event's timer
        // override, which are set there.
        UpdateLiveValues(request);
        // A mode without an origin of its own leaves the stored one as it was.
        if (PurchaseOriginOf(request.DisplayMode) is { } origin)
            CharacterSelection.Instance?.m_characterPurchaseRequestOrigin = origin;
    }

    static string? PurchaseOriginOf(DialogMode mode) => mode switch
    {
        DialogMode.Success => "event_won",
        DialogMode.PrizeOffer => "completion_offer_iap",
        DialogMode.LastChanceOffer => "last_chance_offer",
        _ => null,
    };

    static void PopulateTexts(DisplayParams request)
    {
        EventStrings subtitle = request.DisplayMode == DialogMode.LastChanceOffer ? EventStrings.OFFER_LAST_CHANCE_UPSELL : EventStrings.INTRO_TEXT;
        EventStrings body = request.DisplayMode switch
        {
            DialogMode.Success => EventStrings.SUCCESS_TEXT,
            DialogMode.Failure => EventStrings.FAILED_TEXT,
            DialogMode.LastChanceOffer => EventStrings.OFFER_LAST_CHANCE_UPSELL2,
            DialogMode.DeclineOffer => EventStrings.OFFER_DECLINE,
            _ => EventStrings.OFFER_UPSELL,
        };
        TitleText = GetEventDialogString(request.FEvent, EventStrings.TITLE);
        SubtitleText = GetEventDialogString(request.FEvent, subtitle);
        BodyOneText = GetEventDialogString(request.FEvent, body);
        BodyTwoText = GetEventDialogString(request.FEvent, EventStrings.OFFER_DECLINE2);
    }

    static void PopulateProgress(DisplayParams request)
    {
        FestiveEvent fe = request.FEvent;
        // The intro names the whole task, the other modes what is left: with 50 required and 30
        // remaining, the intro says "x 50" and the others "x 30".
        CountText = $"x {(request.DisplayMode == DialogMode.Intro ? fe.m_iCollectibleAmountRequired : EventProgress.CurrentCountRemaining)}";
        CollectedDisplayText = EventProgress.SummaryOf(fe);
        ProgressBarValue = EventProgress.ShareOf(fe);
    }

    static void PopulateReward(FestiveEvent fe)
    {
        StoreEntry? reward = fe.DueReward;
        ShowAlternativeReward = fe.WillGrantAlternativeReward;
        // EventDialog takes a sprite here as the sign to show the standard reward, so it must be
        // null while the alternative one is due, or both would be shown.
        RewardSprite = ShowAlternativeReward ? null : reward?.LoadSprite();
        RewardName = reward is null ? "" : QVLanguage.Strings.Format("DIALOG_EVENT_PRIZE", StoreTexts.Contents(reward));
        AlternativeRewardSprite = ShowAlternativeReward ? reward?.LoadSprite() : null;
        ShowAlternativeRewardCount = ShowAlternativeReward && reward?.m_type == EntryType.Currency;
        // One number serves both currencies, the larger of the two: 0 rings and 20 stars give 20.
        AlternativeRewardCount = reward is null ? 0 : Math.Max(reward.m_awards.m_baseRings, reward.m_awards.m_baseStars);
    }

    void PopulateOffer(DisplayParams request)
    {
        FestiveEvent fe = request.FEvent;
        bool isLastOffer = request.DisplayMode is DialogMode.LastChanceOffer or DialogMode.DeclineOffer;
        // The two last-offer modes sell the entry that was fixed when the failure dialog closed.
        // If that entry is not found, and in the other modes, it is the event's reward with
        // overrides allowed.
        StoreEntry? offered = (isLastOffer ? ForcedPrize : null) ?? fe.GetRewardItem(allowOveride: true);
        int discount = fe.GetDiscountAmountForOverride(offered);
        BuyButtonActive = fe.DisplayPrizeBuyOptionOnTicketDialog && !fe.WillGrantAlternativeReward;
        NewOfferStoreEntryID = offered?.m_identifier;
        OldOfferStoreEntryID = fe.GetRewardItem(allowOveride: false)?.m_identifier;
        // A negative discount is not formatted as a percentage; zero still is.
        DiscountAmountText = discount < 0 ? "XX%" : LanguageUtils.FormatPercent(discount);
    }

    /// <summary>
    /// Runs once from Populate and then in each Step while the request is open, so it should hold
    /// just what changes with time or with the player's tickets.
    /// </summary>
    void UpdateLiveValues(DisplayParams request)
    {
        DialogMode mode = request.DisplayMode;
        bool isAboutTickets = ShowsTickets && mode is (DialogMode.TicketEntry or DialogMode.InsufficientTickets);
        // The wait for a ticket counts in the two ticket modes of a ticket event, and until the
        // player has enough tickets to enter. In other cases TimerText shows the event's own time.
        TimerActive = isAboutTickets && !Tickets.HasEnoughTicketsToAccessEvent;
        TimerText = TimerActive ? Tickets.TimeUntilNextFreeTicketString : EventTimeText(request);
        // Fills up as the next free ticket comes nearer: with 15 of 60 left it is 1 - 15 / 60 =
        // 0.75. The cast makes this a division of floats, which keeps the fraction. In the intro
        // the bar stays at 0.
        TimerBarValue = mode == DialogMode.Intro ? 0 : 1 - Tickets.TimeUntilNextFreeTicketInt / (float)Tickets.DeltaTimeBetweenFreeTickets;
        TicketCountText = QVLanguage.Strings.Format("DEFAULT_EVENT_TICKETS_LEFT", Tickets.TicketsCount, Tickets.MaxTicketsAllowed);
        RunCostText = $"{Tickets.EventTicketEntryCost}";
        VideoAdActive = mode == DialogMode.InsufficientTickets && Tickets.IsVideoForTicketAvailable;
    }

    string EventTimeText(DisplayParams request)
    {
        // An override text replaces the countdown as a whole, so no remaining time is formatted
        // then.
        if (request.FEvent.HasGotTimerOverride())
            return GetEventDialogString(request.FEvent, EventStrings.TIMER_OVERRIDE);
        string formatID = request.DisplayMode == DialogMode.InsufficientTickets ? m_nextTicketLocID : m_eventTimeLeftLocID;
        return FormatTime(formatID, request.FEvent.GetTimeRemaining());
    }
}
