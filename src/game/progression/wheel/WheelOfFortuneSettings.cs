namespace Farlane.Game;

/// <summary>The spins that cost nothing: one each day of the region, and a few more for videos.</summary>
public sealed class WheelOfFortuneSettings : MonoSingleton<WheelOfFortuneSettings>
{
    public const string VideoEntry = "VideosForSpins";

    const string LastSpinProperty = "WheelOfFortuneLastFreeSpinDate";
    const string LastReceivedProperty = "WheelOfFortuneLastReceiveFreeSpinDate";
    const string KnownProperty = "WheelOfFortuneKnowAboutYourSpin";
    const string WeightingsProperty = "WheelOfFortuneSegmentWeightings";
    const string JackpotProperty = "WheelOfFortuneCachedJackpotData";
    const string FirstAvailableProperty = "WheelOfFortuneFirstTimeSpinAvailable";
    const string FirstTrustedProperty = "WheelOfFortuneFirstTimeSpinTrusted";
    const string LogMissedProperty = "WOFCanLogMissedFreeSpins";
    const string VideoCountProperty = "WOFCountFreeSpin";
    const string VideoSpinProperty = "WOFHasWatchedAdAndFreeSpinAvailable";

    /// <summary>The date of the last free spin. The next is due at the midnight after it.</summary>
    DateTime m_lastFreeSpinTime;
    DateTime m_lastReceiveFreeSpinTime;
    bool m_logMissedSpins;
    bool m_isLoaded;

    /// <summary>As of the last <see cref="GetSecondsRemaining"/>.</summary>
    public bool HasFreeSpin { get; set; }
    public bool KnowAboutFreeSpin { get; set; }

    /// <summary>The very first spin needs no server.</summary>
    public bool FirstFreeSpinAvailable { get; private set; }
    public bool FirstFreeSpinTrusted { get; private set; }

    /// <summary>A spin is waiting that a video has earned, or a payment that ended after the player had left the wheel.</summary>
    public bool HasWatchedAdAndFreeSpinAvailable { get; set; }

    /// <summary>Spins earned with videos today.</summary>
    public int countFreeSpin { get; private set; }

    static DateTime Now => DCTime.GetTimeRegionNow();
    static DateTime LongAgo => Now.Date.AddYears(-10);

    /// <summary>Until the next free spin. Asking grants one that has come due; without the server it answers 1.</summary>
    public float GetSecondsRemaining()
    {
        if (!m_isLoaded || !DCTimeValidation.TrustedTime)
        {
            HasFreeSpin = FirstFreeSpinAvailable;
            KnowAboutFreeSpin = true;
            return 1;
        }

        CheckFirstTimeSpinUsage();

        // As in DCTime.IsDatedAhead, by the region's time.
        if (m_lastFreeSpinTime > Now.AddDays(1))
            m_lastFreeSpinTime = Now.Date;
        DateTime due = m_lastFreeSpinTime.Date.AddDays(1);
        if (due > Now)
        {
            HasFreeSpin = false;
            return (float)(due - Now).TotalSeconds;
        }

        countFreeSpin = 0;
        int missedDays = (Now - due).Days;
        m_lastFreeSpinTime = m_lastFreeSpinTime.AddDays(missedDays);
        for (int day = 0; day < missedDays && m_logMissedSpins; day++)
            WheelofFortuneAnalytics.Instance.MissedFreeSpin();
        if (!HasFreeSpin)
            GrantFreeSpin(isAfterAbsence: missedDays > 0);
        return 0;
    }

    /// <summary>Whether a video may earn one more spin today.</summary>
    public bool CheckFreeSpin() => countFreeSpin < DailySpin.Instance.freeSpinPerDay;

    /// <summary>Uses today's free spin up.</summary>
    public void UpdateLastFreeSpinTime()
    {
        if (FirstFreeSpinAvailable)
            FirstFreeSpinTrusted = DCTimeValidation.TrustedTime;
        FirstFreeSpinAvailable = false;
        HasFreeSpin = false;
        UppdateLastRecieveSpinTime();
    }

    public void KeepSpin() => HasWatchedAdAndFreeSpinAvailable = true;

    /// <summary>For a save that is deleted.</summary>
    public void Reset()
    {
        m_lastFreeSpinTime = LongAgo;
        m_lastReceiveFreeSpinTime = LongAgo;
        m_logMissedSpins = false;
        HasFreeSpin = true;
        KnowAboutFreeSpin = false;
        HasWatchedAdAndFreeSpinAvailable = false;
        countFreeSpin = 0;
    }

    protected override void Wake()
    {
        base.Wake();
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.WheelofFortuneAnalytics);
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest", "OnEventAwarded");
    }

    void GrantFreeSpin(bool isAfterAbsence)
    {
        HasFreeSpin = true;
        KnowAboutFreeSpin = false;
        WheelOfFortuneRewards.Instance.ResetWeightings();
        WheelOfFortuneRewards.Instance.ForgetJackpot();
        if (!isAfterAbsence)
            WheelofFortuneAnalytics.Instance.SendCurrentLoggedAnalytics();
    }

    /// <summary>A first spin that was taken without the server counts as that of the day on which the server first answers.</summary>
    void CheckFirstTimeSpinUsage()
    {
        if (FirstFreeSpinAvailable || FirstFreeSpinTrusted)
            return;
        m_logMissedSpins = true;
        FirstFreeSpinTrusted = true;
        UppdateLastRecieveSpinTime();
    }

    void UppdateLastRecieveSpinTime()
    {
        if (!DCTimeValidation.TrustedTime)
            return;
        m_lastFreeSpinTime = Now.Date;
        m_lastReceiveFreeSpinTime = Now;
    }

    // Heard here and not on the page, so that a reward that comes late is not lost.
    void Event_OnEventAwarded(StoreContent.StoreEntry entry)
    {
        if (entry.m_identifier != StoreContent.FormatIdentifier(VideoEntry))
            return;
        countFreeSpin++;
        KeepSpin();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    void Event_OnGameDataSaveRequest()
    {
        if (!m_isLoaded)
            return;
        PropertyStore.Store(LastSpinProperty, SavedDate.Write(m_lastFreeSpinTime.Date));
        PropertyStore.Store(LastReceivedProperty, SavedDate.Write(m_lastReceiveFreeSpinTime));
        PropertyStore.Store(KnownProperty, KnowAboutFreeSpin);
        PropertyStore.Store(WeightingsProperty, WheelOfFortuneRewards.Instance.SavePrizeWeightingsAsString());
        PropertyStore.Store(JackpotProperty, WheelOfFortuneRewards.Instance.SaveJackpot());
        PropertyStore.Store(FirstAvailableProperty, FirstFreeSpinAvailable);
        PropertyStore.Store(FirstTrustedProperty, FirstFreeSpinTrusted);
        PropertyStore.Store(LogMissedProperty, m_logMissedSpins);
        PropertyStore.Store(VideoCountProperty, countFreeSpin);
        PropertyStore.Store(VideoSpinProperty, HasWatchedAdAndFreeSpinAvailable);
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        Reset();
        m_isLoaded = true;
        WheelOfFortuneRewards.Instance.LoadPrizeWeightings(properties.GetString(WeightingsProperty));
        WheelOfFortuneRewards.Instance.LoadJackpot(properties.GetString(JackpotProperty));
        DateTime? lastSpin = SavedDate.Read(properties.GetString(LastSpinProperty));
        FirstFreeSpinAvailable = lastSpin is null || properties.GetBool(FirstAvailableProperty);
        FirstFreeSpinTrusted = properties.GetBool(FirstTrustedProperty);
        if (lastSpin is not null)
        {
            m_lastFreeSpinTime = lastSpin.Value;
            m_lastReceiveFreeSpinTime = SavedDate.Read(properties.GetString(LastReceivedProperty)) ?? LongAgo;
            m_logMissedSpins = properties.GetBool(LogMissedProperty);
            HasFreeSpin = false;
            KnowAboutFreeSpin = properties.GetBool(KnownProperty);
            HasWatchedAdAndFreeSpinAvailable = properties.GetBool(VideoSpinProperty);
            countFreeSpin = properties.GetInt(VideoCountProperty);
            GetSecondsRemaining();
        }
    }
}
