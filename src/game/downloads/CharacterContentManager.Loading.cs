namespace Farlane.Game;

public sealed partial class CharacterContentManager
{
    const string SceneProblem = "Character scene didn't load properly!";

    /// <summary>At first the one whom the runner's template brings along.</summary>
    [Authored] Characters.Type m_currentlyLoadedCharacter = Characters.Type.NoCharacter;

    /// <summary>Whose load ends in the exchange of the model. All other loads only download.</summary>
    string? m_waitingToLoadCharacter;

    public void SetWaitingCharacter(string? waitingCharacter) => m_waitingToLoadCharacter = waitingCharacter;

    public void SetWaitingCharacter(Characters.Type ID) => SetWaitingCharacter(GetReferenceNameByID(ID));

    /// <summary>The first callback gets the error, or null; the second the progress of a download.</summary>
    public IEnumerator LoadCharacter(Characters.Type ID, Action<string?>? onLoadComplete, Action<float>? onLoadProgress, bool instantiateOnLoad)
    {
        if (GetReferenceNameByID(ID) is not { } referenceName)
        {
            onLoadComplete?.Invoke($"Could not match ID {ID}. Character scene not loaded.");
            yield break;
        }
        if (instantiateOnLoad)
            SetWaitingCharacter(referenceName);
        yield return LoadCharacter(referenceName, onLoadComplete, onLoadProgress);
    }

    public IEnumerator LoadCharacter(string referenceName, Action<string?>? onLoadComplete, Action<float>? onLoadProgress)
    {
        Characters.Type character = GetCharacterID(referenceName);
        if (GetIsDownloadRequired(character) && !FeatureState.Valid)
            yield return FetchFlagsAgain();

        bool isAnswered = GetIsInMemory(character);
        string? error = null;
        if (!isAnswered)
            RequestContent([referenceName], answer => (isAnswered, error) = (true, answer), onLoadProgress);
        while (!isAnswered)
            yield return null;

        if (error is null && IsWaitedFor(character))
        {
            // Read before anything is torn down, so that a damaged bundle does not leave the game without a runner.
            Coroutine<bool> reading = this.StartCoroutine<bool>(AssetManager.PrepareScene(GetBundleNameByID(character)!, isAllowFallback: true));
            yield return reading.routine;
            error = reading.result ? SwapIn(character) : SceneProblem;
            if (!GetIsInMemory(character))
                Release(character);
        }
        if (error is not null)
            Log.Warning($"Failed to load character {referenceName}: {error}");
        onLoadComplete?.Invoke(error);
    }

    /// <summary>The flags say where the content host keeps each courier. A first start without a network has none, and no retry could succeed.</summary>
    static IEnumerator FetchFlagsAgain()
    {
        FeatureState.Restart();
        while (!FeatureState.Ready)
            yield return null;
    }

    bool IsWaitedFor(Characters.Type character)
        => m_waitingToLoadCharacter is not null && m_waitingToLoadCharacter == GetReferenceNameByID(character) && !GetIsInMemory(character);

    /// <summary>All in one frame: no picture shows the new model before it is parked, and nobody's step finds the runner missing.</summary>
    string? SwapIn(Characters.Type character)
    {
        if (!IsWaitedFor(character))
            return null;
        string scene = GetBundleNameByID(character)!;
        if (!Scenes.Prepare(scene).Children.Any(IsCourier))
        {
            AssetManager.Refuse(scene, "it holds no courier");
            return SceneProblem;
        }
        m_waitingToLoadCharacter = null;
        EventDispatch.GenerateEvent("CharacterUnloadStart");
        UnloadCharacter();
        EventDispatch.GenerateEvent("CharacterUnloaded");
        Scenes.Load(scene);
        m_currentlyLoadedCharacter = character;
        return ConfigureCharacter() ? null : SceneProblem;
    }

    static bool IsCourier(SceneObject root)
        => root is { Tag: Tags.CharacterImportRoot, Active: true } && root.Get<KestroAnimationControl>(Reach.AllChildren) is not null;

    void UnloadCharacter()
    {
        foreach (SceneObject part in Kestro.TopLevelKestro.Children.ToArray())
            part.Destroy();
        Kestro.Clear();
        Release(m_currentlyLoadedCharacter);
        m_currentlyLoadedCharacter = Characters.Type.NoCharacter;
    }

    static void Release(Characters.Type character)
    {
        if (GetBundleNameByID(character) is not { } bundle)
            return;
        Scenes.Unload(bundle);
        Assets.Release<SceneObject>($"couriers/{character}");
        Assets.Release<Mesh>($"characters/{character}");
        Assets.Release<Mesh>($"balls/{character}");
        AssetManager.UnloadBundleAndAssets(bundle);
    }

    static bool ConfigureCharacter()
    {
        if (Scenes.FindTagged(Tags.CharacterImportRoot) is not { } model)
        {
            Log.Warning("Configuration error: No character to configure.");
            return false;
        }
        model.MoveTo(Kestro.TopLevelKestro);
        model.Transform.LocalPosition = Vector3.Zero;
        Kestro.FixupKestro();
        return true;
    }
}
