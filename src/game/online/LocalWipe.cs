namespace Farlane.Game;

/// <summary>The device's half of "delete my data": the game as at its first start.</summary>
static class LocalWipe
{
    const int SignInAfterWipe = 5;

    public static void Run(Component host)
    {
        Preferences.RemoveAll();
        WheelOfFortuneSettings.Instance.Reset();
        Carousel.FrontCharacter = Characters.Type.Kestro;
        PropertyStore.DeleteCopyAside();
        PowerUpsInventory.Reset();
        MissionTracker.ResetMissionProgress();
        PropertyStore.Reset(loadingStateOk: true);
        PowerUpsInventory.SetFlags();
        PlayerStats.Reset();
        PaidUser.Reset();

        // Every owner reads the empty store, or the next save would write what it still holds back into it.
        PropertyStore.ActiveProperties.freshSavegame = false;
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);

        API.Instance.Connect();
        GameState.RequestReset(GameState.Mode.Menu);
        DialogQueue.Add(() => AgeGateController.Instance.ShowDialogIfNeeded(showFromOptionsMenu: false));
        host.StartRoutine(Community.Instance.SocialAuthenticate(SignInAfterWipe));
    }
}
