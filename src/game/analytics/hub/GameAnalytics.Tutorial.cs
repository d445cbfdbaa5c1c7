/*
 * Turns tutorial sections and the first three runs into numbered step records. TutorialProgress
 * looks up its step by section; FtueStepOfRun picks one by the total of runs, and FtueEvent drops
 * the cases that have no step. Nothing is remembered here, so a repeated call sends its step
 * again.
 */
using static Farlane.Game.AnalyticMetaData;
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// The first-time user experience (FTUE): the tutorial's sections and the first three runs. The numbers sort the steps into a funnel.
public sealed partial class GameAnalytics
{
    public const string TutorialEndStep = "110. End";

    const int FreeStarRingSection = 9;

    /// <summary>
    /// The index is the section number, so the order must match the game's sections. Step 045 has
    /// its own method for that reason: an extra entry would shift all later ones.
    /// </summary>
    static readonly string[] s_tutorialSteps =
    [
        "010. Swipe sideways",
        "020. Swipe jump",
        "030. Swipe roll",
        "040. Roll attack",
        "050. Skorrin gap - JumpTap",
        "060. Collect rings",
        "070. Dash button",
        "080. Bank rings",
        "090. Rings banked",
        "100. Free Vorn Ring",
        TutorialEndStep,
    ];

    /// <summary>The section just left is a success when the furthest one reached is the next.</summary>
    /// <param name="tutorialCounts">How often each section has been entered.</param>
    /// <param name="previousSection">-1 before the first.</param>
    public void TutorialProgress(int[] tutorialCounts, int previousSection, float deceleration, float totalTime)
    {
        if (previousSection == -1)
            return;
        // With no section entered the search gives -1, which Max turns into 0. Leaving section 2
        // with 3 as the furthest gives Success for step 030; with 2 or 4 it gives Failed. Section
        // 9 also passes while it is itself the furthest.
        int highest = Math.Max(0, Array.FindLastIndex(tutorialCounts, count => count > 0));
        bool isPassed = highest == previousSection + 1 || previousSection == FreeStarRingSection && highest == FreeStarRingSection;
        Send(to => to.TutorialProgress, new TutorialProgressData
        {
            FTUEstep = s_tutorialSteps[previousSection],
            Status = isPassed ? "Success" : "Failed",
            SlowdownPercent = Percent(deceleration),
        });
    }

    public void TutorialProgressSkorrinJump(float deceleration) => Send(to => to.TutorialProgressSkorrinJump, new TutorialProgressData
    {
        FTUEstep = "045. Skorrin gap - Jump",
        Status = "Success",
        SlowdownPercent = Percent(deceleration),
    });

    public void LogTutorialComplete() => SendTitled("TutorialComplete", "Complete");

    public void FtueEvent(string? stepName)
    {
        if (stepName is not null)
            Send(to => to.FtueEvent, new TutorialProgressData { FTUEstep = stepName, Status = "Success" });
    }

    public void FtueRunStarted() => FtueStepOfRun(null, "310. Second run started", "410. Third run started");

    public void FtueRunFinished() => FtueStepOfRun("250. First run finished", "340. Second run finished", "440. Third run finished");

    public void FtueFirstReviveScreen()
    {
        // Without a running TutorialSystem this is false, and nothing is sent.
        bool isTutorialOver = Scenes.Find<TutorialSystem>() is { IsRunning: true } tutorial && !tutorial.isTrackTutorialEnabled();
        if (!isTutorialOver || PlayerStats.GetStat(NumberOfRuns_Total) != 1 || PlayerStats.GetStat(Deaths_Run) != 1)
            return;
        FtueEvent("210. First run death");
        FtueEvent("220. Revive screen displayed");
    }

    /// <summary>
    /// The total must already include the current run, at its start as at its end: 2 gives step 310
    /// or 340. A total of 0 or above 3 gives null, which sends nothing.
    /// </summary>
    void FtueStepOfRun(string? first, string second, string third) => FtueEvent(PlayerStats.GetStat(NumberOfRuns_Total) switch
    {
        1 => first,
        2 => second,
        3 => third,
        _ => null,
    });
}
