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

    static IEnumerator Boot()
    {
        LoadingScreenFlow screens = LoadingScreenFlow.Instance;
        screens.ShowIdents();
        yield return Wait.Until(() => screens.FirstIdentFinished);
        foreach (string scene in SceneIdentifiers.OfTheGame)
        {
            yield return SceneLoader.LoadAdditive(scene);
            if (SceneLoader.IsLoaded(scene))
                continue;
            screens.ShowFailure(scene);
            yield break;
        }

        yield return Preloading.Run();

        // The cloud's copy must not come before the local files.
        yield return Wait.Until(PropertyStore.IsSaveGameLoaded);
        yield return Community.Instance.SocialAuthenticate(0);
        yield return Wait.Until(() => screens.IdentsFinished && GameState.IsStarted);
        GameState.RequestReset(GameState.Mode.Menu);
    }
}
