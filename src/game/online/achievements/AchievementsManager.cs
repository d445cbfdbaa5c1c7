namespace Farlane.Game;

/// <summary>Mirrors the game's achievements to the games service, and opens its list of them.</summary>
public sealed class AchievementsManager
{
    const float LoadDelay = 2;

    readonly GamesAchievement[] achievements = [.. Enum.GetValues<Types>().Select(type => new GamesAchievement(AchievementsIds.GetIds((int)type)))];
    State state;

    public AchievementsManager() => EventDispatch.RegisterInterest("RequestAchievementDisplay", this, EventDispatch.Priority.Highest);

    /// <summary>The names are keys of the save.</summary>
    public enum Types
    {
        KestroRampage, RingHoarder, PowerOverload, GorvathOnTheMove, CaChing, SkyIsTheLimit, Ringmaster, SuperKestro, MissionMaster,
        OnARoll, ActionPacked, HotHeels, HalcyraMember, EasyTarget, WarmUp, GoldFish, ItAintOver, Springtime, ThatWasCool, Streaker,
        KillTheLight, ChasingShadows, RingOfFire, Trailblazer, RunningMiles, MilesPerHour, HelpingHand, FullyLoaded, MarathonMan,
        OnlyForTheBrave, ItsNoSprint, Adventurer, BeachBum, Alchemy, SilverStreak, BattingStreak, BlingSpring, CreamOfTheChop,
        BoostedBunny, TarquilReady, KomboChamelion,
    }

    [Flags]
    enum State
    {
        None = 0,

        /// <summary>A load was asked for while one was running.</summary>
        PendingRequest = 1,
        LoadingAchievements = 2,
    }

    public void OnSocialAuthenticate(bool success)
    {
        if (success)
            API.Instance.Wait(LoadDelay, LoadAchievements);
    }

    public void LoadAchievements()
    {
        if (state.HasFlag(State.LoadingAchievements))
        {
            state |= State.PendingRequest;
            return;
        }
        state = State.LoadingAchievements;
        Community.GamesService?.LoadAchievements(OnAchievementsLoaded);
    }

    /// <param name="progress">Percent.</param>
    public void TryAwardAchievement(Types achievement, float progress, AchievementTracker.Achievement currentAchievement)
    {
        GamesAchievement mirror = achievements[(int)achievement];
        if (!currentAchievement.Has(AchievementTracker.Achievement.State.ValidOnPlatform) || mirror.IsCompleted)
            return;
        mirror.PercentCompleted = progress;
        if (Community.Instance.IsSocialActive() && progress > 0)
            Report(mirror, currentAchievement);
    }

    static void Report(GamesAchievement mirror, AchievementTracker.Achievement tracked)
    {
        bool isEarned = mirror.PercentCompleted >= AchievementTracker.Earned;
        try
        {
            Community.GamesService?.ReportProgress(mirror, success =>
            {
                if (success && isEarned)
                    tracked.m_state |= AchievementTracker.Achievement.State.Completed;
            });
        }
        catch (Exception fault)
        {
            Log.Warning($"{fault.Message}, stacktrace: {fault.StackTrace}, info: {mirror.Id}");
        }
    }

    static void Event_RequestAchievementDisplay()
    {
        if (Community.GamesService is not { } service)
            Dialog_Message.Tell("SETTINGS_ACHIEVEMENTS", "STORE_UNAVAILABLE");
        else if (service.LocalUser is null)
            Community.Instance.ForceSocialAuthenticate();
        else
            service.ShowAchievements();
    }

    static GamesAchievement? FindAchievement(Types achievement, GamesAchievement[] list)
        => Array.Find(list, one => one.Id == AchievementsIds.GetIds((int)achievement));

    void OnAchievementsLoaded(GamesAchievement[] list)
    {
        for (int i = 0; i < achievements.Length; i++)
            achievements[i] = FindAchievement((Types)i, list) ?? achievements[i];
        bool isAskedAgain = state.HasFlag(State.PendingRequest);
        state = State.None;
        if (isAskedAgain)
            LoadAchievements();
    }
}
