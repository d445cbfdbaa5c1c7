using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Tests;

public class AchievementsTest
{
    [Fact]
    public void An_achievement_of_one_run_counts_only_that_run_and_is_reported_once_the_service_answers()
    {
        BootedGame game = BootedGame.InMenu();
        PlayerStats.SetStat(RingsCollected_Total, 5000);
        game.Happen(new WindowEvent.Paused(true));
        game.Happen(new WindowEvent.Paused(false));
        game.Service("fault games.report refuse");
        EventDispatch.GenerateEvent("OnNewGameStarted");
        PlayerStats.IncreaseStat(RingsCollected_Total, 150);
        EventDispatch.GenerateEvent("OnGameFinished");
        game.Pass(1);
        Assert.Empty(Progress(game));

        game.Service("fault games.report off");
        EventDispatch.GenerateEvent("OnGameFinished");
        Dictionary<string, double> progress = Progress(game);
        Assert.Equal((100, 50, 10), (progress["easytarget"], progress["ringmaster"], (int)progress["ringhoarder"]));
    }

    [Fact]
    public void The_list_shows_every_achievement_that_can_be_earned_with_the_target_that_counts()
    {
        BootedGame game = BootedGame.InMenu();
        EventDispatch.GenerateEvent("RequestAchievementDisplay");
        game.Pass(1);
        Assert.Equal(34, Scenes.Find("Platform")!.Find("Sheet/Body/List/Window/Content")!.Children.Count);
        TableRecord missionMaster = AchievementTracker.ReadTable()[(int)AchievementsManager.Types.MissionMaster];
        Assert.Equal(MissionTracker.GetNumInitialMissions(), missionMaster.Get<int>("needed"));
    }

    static Dictionary<string, double> Progress(BootedGame game)
    {
        GamesAchievement[]? stored = null;
        Community.GamesService!.LoadAchievements(list => stored = list);
        game.StepUntil(() => stored is not null);
        return stored!.ToDictionary(one => one.Id, one => one.PercentCompleted);
    }
}
