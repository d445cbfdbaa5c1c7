using static Farlane.Game.EventProgress;

namespace Farlane.Game;

// While the menu shows, one pass follows the other. A pass that finds nothing to do allocates nothing.
public sealed partial class FestiveEventManager
{
    /// <summary>Their content was asked for since the last refresh. What has failed waits for the next one.</summary>
    readonly HashSet<FestiveEvent> m_retrieved = [];

    static bool IsTutorialFinished => TutorialSystem.instance()?.isTutorialFinished() == true;

    static bool HasSomethingToWin(FestiveEvent fe) => fe.m_enableAlternativeReward || fe.GetRewardItem(allowOveride: true) is not null;

    static void ReportProgress(float share) => Dialog_CharacterEventSwitchWait.SetProgress(share, force: false);

    IEnumerator MainLoop()
    {
        while (true)
        {
            yield return null;
            if (!IsInMenu)
                continue;
            if (refreshEventConfigs)
                yield return Refresh();

            // A fault in one pass must not end the events for good.
            if (IsInMenu && m_festiveEventList.Count > 0)
                TryPass();
        }
    }

    IEnumerator Refresh()
    {
        refreshEventConfigs = false;
        ReportProgress(0);
        yield return StartRoutine(m_eventFileDownloader.DownloadAndProcessConfigFiles());
        m_retrieved.Clear();
        ScheduleLocalNotifications();
    }

    void TryPass()
    {
        try
        {
            ReportProgress(.5f);
            if (!IsOnDuePage)
                CheckAndExpireEvents();
            DetermineEventsThatCouldActivate();
            ReportProgress(.75f);
            CheckForEventsToActivate();
        }
        catch (Exception fault)
        {
            Log.Fault(fault, this);
        }
    }

    /// <summary>
    /// An event ends only when its dialog can open at once: one that waited would be lost with the window. None is lost by the
    /// device's own clock, which may run ahead.
    /// </summary>
    void CheckAndExpireEvents()
    {
        for (int i = m_festiveEventList.Count - 1; i >= 0; i--)
        {
            FestiveEvent fe = m_festiveEventList[i];
            if (!fe.IsOver || GetEventState(fe) != EventInteractionState.Introduced)
                continue;
            RetrieveContent(fe);
            bool isWon = GetEventProgress(fe) >= fe.m_iCollectibleAmountRequired;
            if (fe.IsFullyLoaded && DialogQueue.IsClear && (isWon || DCTimeValidation.TrustedTime))
                ExpireEvent(fe, isWon);
        }
    }

    void ExpireEvent(FestiveEvent fe, bool isWon)
    {
        StopIfCurrent(fe);
        if (isWon)
            SuccessfullyCompleteEvent(fe);
        else
            FailEvent(fe);
        EventDispatch.GenerateEvent("FestiveEventEnded");
    }

    void DetermineEventsThatCouldActivate()
    {
        bool hasChanged = false;
        foreach (FestiveEvent fe in m_festiveEventList)
        {
            bool isComing = IsTutorialFinished && fe.SuitsThisGame && !fe.IsOver;
            if (isComing)
                RetrieveContent(fe);
            bool isCandidate = isComing && !fe.IsAgeResticted && IsOnOffer(fe);
            if (isCandidate == m_eventsThatCouldActivate.Contains(fe))
                continue;
            hasChanged = true;
            if (isCandidate)
                m_eventsThatCouldActivate.Add(fe);
            else
                m_eventsThatCouldActivate.Remove(fe);
        }
        if (CurrentEvent is { } current && !m_eventsThatCouldActivate.Contains(current) && !MayGoOn(current))
            StopIfCurrent(current);
        if (hasChanged)
            EventDispatch.GenerateEvent("FestiveEventAvailableEventsUpdated");
    }

    /// <summary>Who is in an event stays in it when he states another age.</summary>
    static bool MayGoOn(FestiveEvent fe) => fe is { HasAttemptedEvent: true, SuitsThisGame: true, IsOver: false } && IsOnOffer(fe);

    static bool IsOnOffer(FestiveEvent fe)
    {
        bool mayTakePart = GetEventState(fe) switch
        {
            EventInteractionState.NotIntroduced => (int)fe.GetTimeRemaining().TotalMinutes >= fe.m_iMinsRequiredToIntroEvent,
            EventInteractionState.Introduced => true,
            _ => false,
        };
        return mayTakePart && fe.IsOpenAtAnyAge && HasSomethingToWin(fe);
    }

    /// <summary>The forced one, else the one that ends first.</summary>
    FestiveEvent? DetermineWhichEventToActivate()
    {
        FestiveEvent? first = null;
        foreach (FestiveEvent fe in m_festiveEventList)
        {
            if (!m_eventsThatCouldActivate.Contains(fe))
                continue;
            if (fe.m_sEventUniqueID == eventToForce)
                return fe;
            if (first is null || fe.m_dEndDate <= first.m_dEndDate)
                first = fe;
        }
        return first;
    }

    void CheckForEventsToActivate()
    {
        if (DetermineWhichEventToActivate() is { IsFullyLoaded: true } chosen && !IsThisEventTheActiveOne(chosen)
            && (chosen.HasAttemptedEvent || !IsOnDuePage))
            Activate(chosen);
        if (CurrentEvent is { HasAttemptedEvent: false } unknown && !IsOnDuePage && DialogQueue.IsClear)
            ShowIntroDialog(unknown);
    }

    void Activate(FestiveEvent fe)
    {
        fe.SetupTrackCollectibles();
        if (!fe.m_bCollectiblesAddedToTrackGeneration)
            return;
        CheckForCompletionAndShowSuccess();
        StopIfCurrent(CurrentEvent);
        fe.SetupHUDForEvent();
        SetFestiveEvent(fe);
        ActivateEvent(fe);
        ReportProgress(1);
        CheckForCompletionAndShowSuccess();
    }

    void RetrieveContent(FestiveEvent fe)
    {
        if (!fe.IsFullyLoaded && !fe.IsLoadingAssets && m_retrieved.Add(fe))
            StartRoutine(StartAssetRetrieval(fe));
    }

    IEnumerator StartAssetRetrieval(FestiveEvent fe)
    {
        fe.IsLoadingAssets = true;
        fe.m_bAssetsReady = false;
        fe.m_bLocalisationReady = false;
        fe.UnloadBundle();
        yield return FestiveEventFileDownloader.DownloadEventAssetBundles(fe);
        fe.m_bAssetsReady = fe.AreAssetsAvailable();
        FestiveEventFileDownloader.GetLocalisationFile(fe);
        fe.IsLoadingAssets = false;
        if (!m_festiveEventList.Contains(fe))
            fe.UnloadBundle();
        else if (fe.IsFullyLoaded)
            EventDispatch.GenerateEvent("FestiveEventAvailableEventsUpdated");
    }
}
