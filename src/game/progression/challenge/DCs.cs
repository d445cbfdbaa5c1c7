using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>The daily challenge: four puzzle pieces to find on the road each day, five days in a row.</summary>
public sealed partial class DCs : MonoSingleton<DCs>
{
    public const int NumberOfPeices = 4;
    public const int Days = 5;

    readonly bool[] m_piecesCollected = new bool[NumberOfPeices];

    /// <summary>What a run that is given up falls back to.</summary>
    readonly bool[] m_piecesBeforeRun = new bool[NumberOfPeices];

    /// <summary>Days in a row before this one.</summary>
    int m_challengeDay;
    DateTime m_currentChallengeDate;
    bool m_trustedCurrentChallengeDate;
    DateTime m_lastCompletedChallengeDate;
    bool m_trustedLastCompletedChallengeDate;

    /// <summary>Null until the save is loaded.</summary>
    DCTimeValidation? m_DCTimeValidation;

    public static bool ChallengeRewarded { get; set; }
    public static bool IsPrizeOwed => IsChallengeCompleted() && !ChallengeRewarded;

    /// <summary>Pieces that are lost when the run is given up.</summary>
    public static bool HasPiecesOfRun => !Instance.m_piecesCollected.AsSpan().SequenceEqual(Instance.m_piecesBeforeRun);

    DateTime EndOfDay => m_currentChallengeDate.Date.AddDays(1);

    /// <summary>From 0 to 4. Asking begins a new day when one is due.</summary>
    public static int GetCurrentDayNumber()
    {
        Instance.CheckData();
        return Math.Max(0, Instance.m_challengeDay) % Days;
    }

    public static int GetInternalDayNumber() => Instance.m_challengeDay;

    public static bool[] GetPieces() => Instance.m_piecesCollected;

    public static int GetNumPiecesRemaining() => GetPieces().AsSpan().Count(false);

    public static bool AllPiecesCollected() => Instance.Exists && GetNumPiecesRemaining() == 0;

    public static bool IsChallengeCompleted() => AllPiecesCollected();

    /// <summary>Never more than a day, even while the clock is years behind.</summary>
    public static float GetSecondsRemaining()
        => (float)Math.Clamp((Instance.EndOfDay - DCTime.GetCurrentTime()).TotalSeconds, 0, TimeSpan.SecondsPerDay);

    public static string GetTimeRemaining() => Countdown.Format(GetSecondsRemaining());

    /// <summary>Keeps the pieces of the run, or takes them back.</summary>
    public static void PreparePiecesToSave(bool normal)
    {
        if (normal)
        {
            Instance.m_piecesCollected.CopyTo(Instance.m_piecesBeforeRun, 0);
            return;
        }
        Instance.m_piecesBeforeRun.CopyTo(Instance.m_piecesCollected, 0);
        PropertyStore.Save(PropertyStore.SaveMode.MainMenu);
    }

    /// <summary>A day that began by the device's clock begins again now that the server has told the time.</summary>
    public static void EnforceDCActualDate()
    {
        if (!DCTimeValidation.TrustedTime || Instance.m_trustedCurrentChallengeDate)
            return;
        Instance.m_currentChallengeDate = DCTime.GetCurrentTime();
        Instance.m_trustedCurrentChallengeDate = true;
    }

    protected override void Wake()
    {
        base.Wake();
        ReadPlacement(Table.Read("daily_challenge")["pieces"]);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.PlayerStats);
        EventDispatch.RegisterInterest("ResetTrackState", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest", "OnNewGameStarted", "OnGameFinished");
    }

    static string KeyOf(int piece) => $"CDPiece{piece + 1}";

    /// <summary>A finished puzzle holds its day until the prize is paid.</summary>
    void CheckData()
    {
        if (m_DCTimeValidation is null)
            return;
        m_DCTimeValidation.EnforceValidTime(true);

        if (DCTimeValidation.TrustedTime && DCTime.IsDatedAhead(m_currentChallengeDate))
            m_currentChallengeDate = DCTime.GetCurrentTime();
        if (DCTimeValidation.TrustedTime && GetSecondsRemaining() == 0 && !IsPrizeOwed)
            ChangeDay();
    }

    void ChangeDay()
    {
        if (IsChallengeCompleted() && !DaySkipped())
        {
            m_lastCompletedChallengeDate = m_currentChallengeDate;
            m_trustedLastCompletedChallengeDate = m_trustedCurrentChallengeDate;
            m_challengeDay++;
        }
        else
        {
            PlayerStats.SetStat(DCsCompletedConsecutive_Total, 0);
            m_challengeDay = 0;
        }
        m_currentChallengeDate = DCTime.GetCurrentTime();
        m_trustedCurrentChallengeDate = true;
        ChallengeRewarded = false;
        Array.Clear(m_piecesCollected);
        Array.Clear(m_piecesBeforeRun);
    }

    bool DaySkipped() => (DCTime.GetCurrentTime() - EndOfDay).TotalDays >= 1;

    /// <summary>From here on the prize is owed, however the run ends.</summary>
    static void CompleteChallenge()
    {
        PlayerStats.Count(DCsCompleted_Total, DCsCompletedConsecutive_Total);
        PreparePiecesToSave(true);
    }

    void Event_OnNewGameStarted() => CheckData();

    void Event_OnGameFinished()
    {
        CheckData();
        m_spawnedPieces.Clear();
        PreparePiecesToSave(true);
    }

    void Event_OnGameDataSaveRequest()
    {
        if (m_DCTimeValidation is null)
            return;
        bool isCompleted = IsChallengeCompleted();
        var save = new DailyChallengeSave
        {
            dcLastDateCompleted = SavedDate.Write(m_lastCompletedChallengeDate.Date),
            dcTrustedLastDateCompleted = m_trustedLastCompletedChallengeDate,
            dcCurrentDate = SavedDate.Write(m_currentChallengeDate.Date),
            dcTrustedCurrentDate = m_trustedCurrentChallengeDate,
            challengeRewarded = ChallengeRewarded,
            challengeCompletedToSave = isCompleted,
            challengeActiveToSave = !isCompleted,
            challengeDay = m_challengeDay,
        };
        for (int piece = 0; piece < NumberOfPeices; piece++)
            save.m_dcPieces[KeyOf(piece)] = m_piecesCollected[piece];
        PropertyStore.characterSave.dailyChallenge = save;
        m_DCTimeValidation.Save();
    }

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        DailyChallengeSave save = PropertyStore.characterSave.dailyChallenge ?? new DailyChallengeSave();
        DateTime today = DCTime.GetCurrentTime().Date;
        DateTime? lastCompleted = SavedDate.Read(save.dcLastDateCompleted);
        DateTime? current = SavedDate.Read(save.dcCurrentDate);
        m_lastCompletedChallengeDate = lastCompleted ?? today.AddYears(-1);
        m_trustedLastCompletedChallengeDate = lastCompleted is null ? DCTimeValidation.TrustedTime : save.dcTrustedLastDateCompleted;
        m_currentChallengeDate = current ?? today;
        m_trustedCurrentChallengeDate = current is null ? DCTimeValidation.TrustedTime : save.dcTrustedCurrentDate;
        m_challengeDay = save.challengeDay;
        ChallengeRewarded = save.challengeRewarded;
        for (int piece = 0; piece < NumberOfPeices; piece++)
            m_piecesCollected[piece] = save.challengeCompletedToSave || save.m_dcPieces?.GetValueOrDefault(KeyOf(piece)) == true;
        PreparePiecesToSave(true);

        m_DCTimeValidation = new DCTimeValidation();
        m_DCTimeValidation.Load(properties);
        CheckData();
    }
}
