namespace Farlane.Game;

/// <summary>Loads the game behind the idents and asks for the first menu.</summary>
public sealed class BootState : Component
{
    const int FramesASecond = 120;

    protected override void Wake() => QVLanguage.Start();

    protected override void Start()
    {
        App.FrameRate = FramesASecond;
        ZVPlugin.OnActivate();
        EventDispatch.RegisterInterest("DisableGameState", this);
        StartRoutine(Boot());
    }

    void Event_DisableGameState() => Destroy();

    IEnumerator Boot()
    {
        LoadingScreenFlow screens = LoadingScreenFlow.Instance;
        screens.ShowIdents();
        if (Preloading.IsWanted)
            Assets.ReadAhead("textures/world");
        // Nothing may be loaded behind the first ident, but it leaves the time to read.
        foreach (string scene in SceneIdentifiers.OfTheGame)
            yield return Scenes.PrepareSoon(scene);
        yield return Wait.Until(() => screens.FirstIdentFinished);
        foreach (string scene in SceneIdentifiers.OfTheGame)
        {
            yield return SceneLoader.LoadAdditive(scene);
            if (SceneLoader.IsLoaded(scene))
                continue;
            screens.ShowFailure(scene);
            yield break;
        }

        // Side by side, so that waiting for the servers costs the player no time.
        Routine signingIn = StartRoutine(SignIn());
        Routine preloading = StartRoutine(Preloading.Run());
        yield return preloading;
        if (preloading.HasFailed)
        {
            screens.ShowFailure("models or pictures");
            yield break;
        }
        yield return signingIn;
        yield return Wait.Until(() => screens.IdentsFinished && GameState.IsStarted);
        yield return Community.Instance.AwaitCloud();
        GameState.RequestReset(GameState.Mode.Menu);
    }

    static IEnumerator SignIn()
    {
        // The cloud's copy must not come before the local files.
        yield return Wait.Until(PropertyStore.IsSaveGameLoaded);
        yield return Community.Instance.SocialAuthenticate(0);
    }
}
