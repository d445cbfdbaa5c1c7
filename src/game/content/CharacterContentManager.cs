namespace Farlane.Game;

/// <summary>Stands in: what goes with each courier, and the exchange of the runner's model. All of them come with the game, so nothing is downloaded.</summary>
public sealed class CharacterContentManager : MonoSingleton<CharacterContentManager>
{
    static readonly string[] s_referenceNames = [.. Characters.All.Select(id => id.ToString().ToLowerInvariant())];

    /// <summary>At first the one whom the runner's template brings along.</summary>
    [Authored] Characters.Type m_currentlyLoadedCharacter = Characters.Type.NoCharacter;

    string? m_waitingToLoadCharacter;

    public static string? GetReferenceNameByID(Characters.Type ID) => Characters.IsCharacter(ID) ? s_referenceNames[(int)ID] : null;

    public static string GetLocalisedName(Characters.Type ID) => QVLanguage.Strings.GetString($"CHARACTER_{ID}".ToUpperInvariant());

    public static Sprite? GetUISprite(Characters.Type ID) => Assets.Find<Sprite>($"portraits/small/{ID}");

    public static string GetStoreID(Characters.Type ID) => ID == Characters.Type.Kestro ? "" : $"character_{GetReferenceNameByID(ID)}";

    public static string GetContentSet(Characters.Type ID) => ContentRequirements.DefaultContentSetID;

    public static bool GetIsAvailable(Characters.Type ID) => Characters.KLDCharacter.Contains(ID);

    public static bool GetIsInMemory(Characters.Type ID) => Instance.m_currentlyLoadedCharacter == ID;

    public static bool GetIsDownloadRequired(Characters.Type ID) => false;

    public static bool IsBird(Characters.Type ID) => ID is Characters.Type.Hoskel or Characters.Type.Pimber or Characters.Type.Drossel;

    public void SetWaitingCharacter(Characters.Type ID) => m_waitingToLoadCharacter = GetReferenceNameByID(ID);

    /// <summary>The first callback gets the error, or null. Only the courier who is waited for is put into the scene.</summary>
    public IEnumerator LoadCharacter(Characters.Type ID, Action<string?>? onLoadComplete, Action<float>? onLoadProgress, bool instantiateOnLoad)
    {
        if (GetReferenceNameByID(ID) is not { } referenceName)
        {
            onLoadComplete?.Invoke($"Could not match ID {ID}. Character scene not loaded.");
            yield break;
        }
        if (instantiateOnLoad)
            m_waitingToLoadCharacter = referenceName;

        string? error = GetIsInMemory(ID) ? null : Read(ID);
        if (error is not null)
            Log.Warning($"Failed to load character {referenceName}: {error}");
        else if (m_waitingToLoadCharacter == referenceName)
            error = SwapIn(ID);
        onLoadProgress?.Invoke(1);
        onLoadComplete?.Invoke(error);
    }

    static string SceneOf(Characters.Type ID) => $"character_{GetReferenceNameByID(ID)}";

    /// <summary>Before anything is torn down, so that a damaged file does not leave the game without a runner.</summary>
    static string? Read(Characters.Type ID)
    {
        try
        {
            Scenes.Prepare(SceneOf(ID));
            return null;
        }
        catch (Exception fault) when (fault is ContentError or IOException)
        {
            return fault.Message;
        }
    }

    /// <summary>All in one frame: no picture shows the new model before it is parked, and nobody's step finds the runner missing.</summary>
    string? SwapIn(Characters.Type ID)
    {
        m_waitingToLoadCharacter = null;
        if (GetIsInMemory(ID))
            return null;
        EventDispatch.GenerateEvent("CharacterUnloadStart");
        UnloadCharacter();
        EventDispatch.GenerateEvent("CharacterUnloaded");
        Scenes.Load(SceneOf(ID));
        if (Scenes.FindTagged(Tags.CharacterImportRoot) is not { } model)
        {
            const string Problem = "Character scene didn't load properly!";
            Log.Warning(Problem);
            return Problem;
        }
        ConfigureCharacter(model);
        m_currentlyLoadedCharacter = ID;
        return null;
    }

    void UnloadCharacter()
    {
        foreach (SceneObject part in Kestro.TopLevelKestro.Children.ToArray())
            part.Destroy();
        Kestro.Clear();

        Characters.Type gone = m_currentlyLoadedCharacter;
        m_currentlyLoadedCharacter = Characters.Type.NoCharacter;
        Scenes.Unload(SceneOf(gone));
        Scenes.Release(SceneOf(gone));
        Assets.Release<SceneObject>($"couriers/{gone}");
        Assets.Release<Mesh>($"characters/{gone}");
    }

    static void ConfigureCharacter(SceneObject model)
    {
        model.MoveTo(Kestro.TopLevelKestro);
        model.Transform.LocalPosition = Vector3.Zero;
        Kestro.FixupKestro();
    }
}
