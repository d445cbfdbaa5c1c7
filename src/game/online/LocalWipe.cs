namespace Farlane.Game;

/// <summary>The device's half of "delete my data": the game as at its first start.</summary>
static class LocalWipe
{
    const int SignInAfterWipe = 5;

    public static void Run(Component host)
    {
        Preferences.RemoveAll();
        PowerUpsInventory.Reset();
        PropertyStore.Reset(loadingStateOk: true);
        PowerUpsInventory.SetFlags();
        PlayerStats.Reset();
        LoadEvent.Serve(XpSystem.Instance, MissionTracker.Instance, DailyRewards.Instance, DCs.Instance);
        LoadEvent.Serve(WheelofFortuneAnalytics.Instance, WheelOfFortuneSettings.Instance);
        API.Instance.Connect();
        GameState.RequestReset(GameState.Mode.Menu);
        host.StartRoutine(Community.SocialAuthenticate(SignInAfterWipe));
    }
}
