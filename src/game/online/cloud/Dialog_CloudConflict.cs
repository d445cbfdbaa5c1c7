namespace Farlane.Game;

/// <summary>The choice between the save on this machine and the one in the cloud. The recommended one is kept at once; the other asks again.</summary>
public sealed class Dialog_CloudConflict : DialogRoot
{
    public const string Name = "Cloud Conflict Dialog";

    const string LastRunProperty = "LastRunTime";

    [Authored] SaveCard m_local = null!;
    [Authored] SaveCard m_remote = null!;

    string m_localDateLabel = "";
    string m_remoteDateLabel = "";

    public enum RecommendedSaveGame
    {
        Local,
        Cloud,
        None,
    }

    public enum saveGameBenifitTypes
    {
        None,

        /// <summary>Star rings.</summary>
        VKR_Inventory,

        /// <summary>Rings.</summary>
        GSR_Inventory,
        CharactersPurchased,
        High_Score,
        CharacterUpgrades,
        ComboLevel,
        PowerUps,
        Wallpapers,
        Boosters,
        ActiveMission,
        Tutorial,
        Age,
        RemoveAds,
        UpgradeSaveVersionVar,
        CalendarRewards,
    }

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static Dialog_CloudConflict Instance { get; private set; } = null!;

    static DialogContent_CloudConflict Content => DialogContent_CloudConflict.Instance;
    static RecommendedSaveGame Recommended => Content.GetRecommendedOption();
    static string CloudName => QVLanguage.Strings.GetString("CLOUD_CONFLICT_CLOUD_SAVE");
    static string LocalName => QVLanguage.Strings.Format("CLOUD_CONFLICT_THIS_DEVICE", CloudStorage.DeviceDesc);

    /// <summary>The last upload or the last run since. A save that was never uploaded is as of now.</summary>
    static long LocalTime
        => PropertyStore.ActiveProperties.GetLong(CloudStore.TimeStampProperty) is > 0 and var uploaded
            ? Math.Max(uploaded, PropertyStore.ActiveProperties.GetLong(LastRunProperty))
            : API.Time;

    public static void Display() => DialogStack.ShowDialog(Name);

    public static void Keep(RecommendedSaveGame chosen) => Community.Instance.StartRoutine(Community.Instance.Keep(chosen));

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        EventDispatch.RegisterInterest("OnGameFinished", this);
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_localDateLabel = TimeAndDateFromUnix(LocalTime);
        m_remoteDateLabel = TimeAndDateFromUnix(CloudStore.CurrentCloudData.TimeStamp);
        m_local.Show(LocalName, m_localDateLabel, Content.GetGeneratedBenefitList_Local(), Recommended == RecommendedSaveGame.Local);
        m_remote.Show(CloudName, m_remoteDateLabel, Content.GetGeneratedBenefitList_Remote(), Recommended == RecommendedSaveGame.Cloud);
        (Recommended == RecommendedSaveGame.Cloud ? m_remote : m_local).Object.Place = 0;
    }

    /// <summary>Leaving is no answer, so it gives up neither save.</summary>
    public override void Hide()
    {
        base.Hide();
        Community.Instance?.PostponeConflict();
    }

    public void ConflictKeepLocal()
    {
        Content.SetSaveDetails(CloudName, m_remoteDateLabel);
        Choose(RecommendedSaveGame.Local, Content.GetGeneratedBenefitList_Remote());
    }

    public void ConflictKeepRemote()
    {
        Content.SetSaveDetails(LocalName, m_localDateLabel);
        Choose(RecommendedSaveGame.Cloud, Content.GetGeneratedBenefitList_Local());
    }

    static string TimeAndDateFromUnix(long seconds)
    {
        if (seconds < 0 || seconds > DateTimeOffset.MaxValue.ToUnixTimeSeconds())
            seconds = 0;
        DateTime time = DateTime.UnixEpoch.AddSeconds(seconds).ToLocalTime();
        return $"{LanguageUtils.FormatDate(time)} {time:HH:mm}";
    }

    void Choose(RecommendedSaveGame chosen, List<saveGameBenifit> givenUp)
    {
        if (chosen != Recommended)
        {
            Dialog_CloudConflictConfirmation.Display(Recommended, givenUp);
            return;
        }
        Keep(chosen);
    }

    /// <summary>He may have played without a connection since the last upload, and looks at the dates to see which save is the newer one.</summary>
    void Event_OnGameFinished() => PropertyStore.Store(LastRunProperty, API.Time);

    /// <summary>How much more of one thing a save has.</summary>
    public sealed record saveGameBenifit(string name, saveGameBenifitTypes saveGameBenifitType, string localisationKey, string textureName, long quantity);
}
