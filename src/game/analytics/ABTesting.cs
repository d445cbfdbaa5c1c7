/*
 * Fetches the tunable numbers and answers reads of them at any time, with the default standing in
 * for a value that is not there. Restart starts DownloadServerFile, which waits for the
 * configuration, announces it if it arrived, and then sets Ready. The cohort takes a separate
 * path: it comes from the saved game and goes back into it through the two event handlers.
 */
namespace Farlane.Game;

/// <summary>Numbers that the server may tune, each with a built-in default, and the player's cohort.</summary>
public sealed partial class ABTesting : MonoSingleton<ABTesting>
{
    const string CohortProperty = "ActualCohort";

    static readonly ServerConfig s_config = new(FileDownloader.Files.ABTestingDefault, FileDownloader.Files.ABTestingAB);

    /// <summary>A download has been tried since the last <see cref="Restart"/>, with or without success.</summary>
    public static bool Ready { get; private set; }

    /// <summary>The addresses of all configuration files are settled.</summary>
    public static bool URLReady { get; set; }

    public static int Cohort { get; private set; } = -1;
    public static string DEV_Cohort { get; private set; } = "(unset cohort)";
    public static string DEV_ABFile => "(default abfile)";
    public static string DEV_StateFile => "(default statefile)";
    public static string DEV_StoreFile => "(default storefile)";

    public static LSONFaster.Property? FindProperty(Tests test) => s_config.FindProperty("ab", Enum.GetName(test)!);

    public static float GetTestValueAsFloat(Tests test)
    {
        float value = 0;
        // A missing property makes the left side null, and null == true is false, so both a
        // missing and an unreadable value lead to the default.
        return FindProperty(test)?.AsFloat(ref value) == true ? value : DefaultOf(test);
    }

    /// <summary>
    /// The cast cuts towards zero: 2.9 gives 2, and a default of -1 stays -1.
    /// </summary>
    public static int GetTestValueAsInt(Tests test) => (int)GetTestValueAsFloat(test);

    public static void Restart()
    {
        // Leaves before Ready is touched, so a frozen configuration keeps its state and no
        // download starts.
        if (ServerConfig.IsFrozen)
            return;
        Ready = false;
        URLReady = true;
        // Stopping comes first, so that a download still under way cannot set Ready during the new
        // one.
        Instance.StopRoutines();
        Instance.StartRoutine(DownloadServerFile());
    }

    protected override void Start()
    {
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
    }

    static IEnumerator DownloadServerFile()
    {
        yield return s_config.Download();
        if (s_config.HasArrived)
            EventDispatch.GenerateEvent("ABTestingReady");
        // Set after a failure too, so that code waiting for Ready goes on with the defaults.
        Ready = true;
        ZVPlugin.SetPushSoundTestValue(GetTestValueAsInt(Tests.PUSH_CustomSound) > 0);
    }

    void Event_OnGameDataSaveRequest() => PropertyStore.Store(CohortProperty, Cohort);

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        // A save without the property leaves Cohort as it was, which is -1 at the start.
        if (!activeProperties.DoesPropertyExist(CohortProperty))
            return;
        Cohort = activeProperties.GetInt(CohortProperty);
        DEV_Cohort = $"Cohort: {Cohort} (from savegame)";
    }
}
