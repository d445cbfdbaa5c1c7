namespace Farlane.Game;

/// <summary>How far the player has come in each live event. All of it lies in the save, under the event's name and id.</summary>
public static class EventProgress
{
    /// <summary>The event that was lost last, while its last offer stands.</summary>
    public static FestiveEvent? s_recentlyExpiredFestiveEvent;

    static FestiveEvent? m_currentEvent;

    public enum EventInteractionState
    {
        NotIntroduced,
        Introduced,
        Rewarded,
        Failed,
    }

    public static int CurrentCount
    {
        get => m_currentEvent is null ? 0 : GetEventProgress(m_currentEvent);
        set
        {
            if (m_currentEvent is not null)
                PushCountToPropertyStore(m_currentEvent, value);
        }
    }

    public static int CurrentRequiredTotal => m_currentEvent?.m_iCollectibleAmountRequired ?? 0;
    public static int CurrentCountRemaining => Math.Max(CurrentRequiredTotal - CurrentCount, 0);
    public static bool IsProgressComplete => m_currentEvent is not null && CurrentCount >= CurrentRequiredTotal;

    public static EventInteractionState GetEventState(FestiveEvent fe) => LoadStateFromSaveGame(fe);

    public static int GetEventProgress(FestiveEvent fe) => LoadProgressFromSaveGame(fe);

    /// <summary>From 0 to 1.</summary>
    public static float ShareOf(FestiveEvent fe) => Math.Clamp(GetEventProgress(fe) / (float)Math.Max(fe.m_iCollectibleAmountRequired, 1), 0, 1);

    /// <summary>"30/120".</summary>
    public static string SummaryOf(FestiveEvent fe) => $"{GetEventProgress(fe)}/{fe.m_iCollectibleAmountRequired}";

    public static EventInteractionState LoadStateFromSaveGame(FestiveEvent fe)
    {
        if (PropertyStore.ActiveProperties.GetString(fe.m_cachedPropertyName_EventState) is not { } saved)
            return EventInteractionState.NotIntroduced;
        if (Enum.TryParse(saved, out EventInteractionState state))
            return state;

        // Put right, or every pass of the manager would report it again.
        Log.Error(" > Invalid state loaded");
        PushStateToPropertyStore(fe, EventInteractionState.NotIntroduced);
        return EventInteractionState.NotIntroduced;
    }

    public static int LoadProgressFromSaveGame(FestiveEvent fe) => PropertyStore.ActiveProperties?.GetInt(fe.m_cachedPropertyName_CurrentCount) ?? 0;

    /// <summary>Of the introduction, in Unix seconds.</summary>
    public static double LoadStartTimeFromSaveGame(FestiveEvent fe) => PropertyStore.ActiveProperties.GetDouble(fe.m_cachedPropertyName_StartTime);

    public static void PushStateToPropertyStore(FestiveEvent fe, EventInteractionState state)
        => PropertyStore.SaveAfter(() => PropertyStore.Store(fe.m_cachedPropertyName_EventState, $"{state}"));

    public static void PushCountToPropertyStore(FestiveEvent fe, int count)
    {
        PropertyStore.Store(fe.m_cachedPropertyName_CurrentCount, count);
        PropertyStore.Save(PropertyStore.SaveMode.OnKestroDeath);
    }

    public static void PushStartTimeToPropertyStore(FestiveEvent fe, double seconds)
        => PropertyStore.SaveAfter(() => PropertyStore.Store(fe.m_cachedPropertyName_StartTime, seconds));

    public static void ActivateEvent(FestiveEvent fe)
    {
        m_currentEvent = fe;
        EventDispatch.GenerateEvent("FestiveEventActivated");
    }

    public static void DeActivateCurrentEvent()
    {
        if (m_currentEvent is null)
            return;
        m_currentEvent.ClearEventProductOverides();
        PlayerStats.SetStat(PlayerStats.StatNames.EventRuns_Total, 0);
        PlayerStats.SetStat(PlayerStats.StatNames.EventRuns_Session, 0);
        m_currentEvent = null;
    }

    public static void ResetEvent(FestiveEvent fe)
    {
        PushCountToPropertyStore(fe, 0);
        PushStateToPropertyStore(fe, EventInteractionState.NotIntroduced);
    }

    public static void CollectableCollected()
    {
        if (m_currentEvent is null)
            return;
        CurrentCount++;
        EventDialogController.Instance?.ProcessEventPrizeDiscountOffers();
    }

    public static void CheckForCompletionAndShowSuccess()
    {
        if (IsProgressComplete)
            SuccessfullyCompleteEvent(m_currentEvent!);
    }

    public static void ShowIntroDialog(FestiveEvent fe)
    {
        EventDialogController.ForgetOffersOf(fe);
        EventDialogController.Display(EventDialogController.DialogMode.Intro, fe);
        PushStartTimeToPropertyStore(fe, GameAnalytics.ConvertToUnixTimestamp(Time.UtcNow));
        PushStateToPropertyStore(fe, EventInteractionState.Introduced);
        EventDispatch.GenerateEvent("FestiveEventIntroduced");
    }

    /// <summary>The prize is given when the dialog closes.</summary>
    public static void ShowSuccessDialog(FestiveEvent fe)
    {
        if (GetEventState(fe) == EventInteractionState.Rewarded)
            return;
        EventDispatch.GenerateEvent("FestiveEventCompleted");
        EventDialogController.Display(EventDialogController.DialogMode.Success, fe);
    }

    public static void ShowFailureDialog(FestiveEvent fe)
    {
        GameAnalytics.Instance.newGameEventEnd(fe, EventDialogController.DialogMode.Failure);
        s_recentlyExpiredFestiveEvent = fe;
        EventDialogController.Display(EventDialogController.DialogMode.Failure, fe);
        PushStateToPropertyStore(fe, EventInteractionState.Failed);
    }

    public static void SuccessfullyCompleteEvent(FestiveEvent fe) => ShowSuccessDialog(fe);

    public static void FailEvent(FestiveEvent fe) => ShowFailureDialog(fe);

    public static void RewardsGiven(FestiveEvent fe)
    {
        if (fe == m_currentEvent)
            DeActivateCurrentEvent();
        PushStateToPropertyStore(fe, EventInteractionState.Rewarded);
        GameAnalytics.Instance.newGameEventEnd(fe, EventDialogController.DialogMode.Success);
        FestiveEventManager.EventWasCompleted(fe);
    }

    public static void DEBUG_ResetCurrentProgress()
    {
        if (m_currentEvent is not null)
            ResetEvent(m_currentEvent);
    }

    public static void DEBUG_CheatFillCounter()
    {
        CurrentCount = CurrentRequiredTotal;
        CheckForCompletionAndShowSuccess();
    }
}
