namespace Farlane.Game;

/// <summary>Which couriers the player owns. The save says so until the store is up; from then on the store's purchases do.</summary>
public sealed partial class CharacterState : MonoSingleton<CharacterState>
{
    const int RepairReason = 2;

    /// <summary>Daily rewards that were meant to bring Kovrin along.</summary>
    static readonly string[] dailyRewardSyncs = ["dailyreward28", "dailyreward28a", "dailyreward28b"];

    static int s_NumCharactersInSaveGame;

    /// <summary>Longer than the roster when a later version wrote the save: its couriers are kept for it.</summary>
    static bool[] s_unlockState = [true, .. new bool[Characters.NumCharacters - 1]];

    public static bool CharacterUnlocked(Characters.Type character) => (uint)character < s_unlockState.Length && s_unlockState[(int)character];

    public static void UnlockCharacter(Characters.Type character)
    {
        s_unlockState[(int)character] = true;
        EventDispatch.GenerateEvent("RefreshCarousel");
        AudioControl.Instance.UnlockCharacterVoice(character);
    }

    public static void InitialisePurchaseState()
    {
        Array.Clear(s_unlockState);
        ApplyFixedRules();
    }

    public static SceneObject? GetRootObject() => Kestro.MeshTransform?.Object;

    public int GetNumberOfCharactersInSavegame() => s_NumCharactersInSaveGame;

    public void SyncCharacterState()
    {
        if (StoreContent.StoreInitialised)
        {
            foreach (Characters.Type character in Characters.All)
                s_unlockState[(int)character] = StoreContent.OneShot_IsPurchased(StoreContent.GetStoreEntryForCharacter(character));
            ApplyFixedRules();
            FixMissingKovrinUnlocks();
        }
        ApplyFixedRules();
    }

    public void FixMissingKovrinUnlocks()
    {
        if (CharacterUnlocked(Characters.Type.Kovrin) || !dailyRewardSyncs.Any(StoreContent.OneShot_IsPurchased))
            return;
        if (StoreContent.GetStoreEntry("Character Kovrin", StoreContent.Identifiers.Name) is { } entry)
            Grant(entry, StorePurchases.ShowDialog.Yes, "Daily Reward");
    }

    public void SilentUnlockCharacter(string storeItemName, string rewardSource)
    {
        if (StoreContent.GetStoreEntry(storeItemName, StoreContent.Identifiers.Name) is not { } entry)
            return;
        entry.m_state &= ~StoreContent.StoreEntry.State.Hidden;
        Grant(entry, StorePurchases.ShowDialog.No, rewardSource);
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "OnGameDataSaveRequest", "OnStoreInitialised", "CloudConflictResolved", "FestiveEventAvailableEventsUpdated");
        EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted");
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.StoreContent);
        InitialisePurchaseState();
    }

    static void ApplyFixedRules()
    {
        s_unlockState[(int)Characters.Type.Kestro] = true;
        s_unlockState[(int)Characters.Type.Quentle] = false;
    }

    static void Grant(StoreContent.StoreEntry entry, StorePurchases.ShowDialog showDialog, string source)
        => StorePurchases.RequestReward(entry.m_identifier, 1, RepairReason, showDialog, source, DialogContent_PlayerReward.DialogType.SimpleReward);

    static void ReadOwnership(string saved)
    {
        s_NumCharactersInSaveGame = saved.Length;
        Array.Resize(ref s_unlockState, Math.Max(s_unlockState.Length, saved.Length));
        for (int i = 0; i < saved.Length; i++)
            s_unlockState[i] = saved[i] == '1';
    }

    void Event_OnGameDataSaveRequest()
        => PropertyStore.characterSave.characterState.characterStateProperty = string.Concat(s_unlockState.Select(isOwned => isOwned ? '1' : '0'));

    void Event_OnGameDataLoaded(ActiveProperties properties)
    {
        ReadOwnership(PropertyStore.characterSave.characterState.characterStateProperty ?? "");
        SyncAndRefresh();
    }

    /// <summary>The download begins at once, so that the courier is there when Play is pressed.</summary>
    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (entry is { m_type: StoreContent.EntryType.Character } && result != StorePurchases.Result.Fail)
            CharacterContentManager.RequestContent(entry);
    }

    void Event_OnStoreInitialised() => SyncCharacterState();

    void Event_CloudConflictResolved() => SyncAndRefresh();

    void Event_FestiveEventAvailableEventsUpdated() => EventDispatch.GenerateEvent("RefreshCarousel");

    void SyncAndRefresh()
    {
        SyncCharacterState();
        EventDispatch.GenerateEvent("RefreshCarousel");
    }
}
