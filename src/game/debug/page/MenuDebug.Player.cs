/*
 * Holds the debug page's button handlers that act on the player's progress. Most hand over to one
 * call of another system, while unlocking and deleting run several steps inside
 * PropertyStore.SaveAfter, so that the changes are made as one action. Deleting relies on
 * ResetGameData, whose steps depend on their order. The language buttons all go through Speak, and
 * the rewards through Award.
 */
using static Farlane.Game.QVLanguageState;

namespace Farlane.Game;

// The buttons that change what the player has: goods, the save and the language.
public sealed partial class MenuDebug
{
    const int AwardedRings = 10_000;
    const int AwardedStarRings = 100;

    public void Trigger_AwardPlayerRings()
    {
        // The names are keys of store entries, so they must match the store's content exactly.
        Award("Single Ring Reward", AwardedRings);
        Award("Single Star Reward", AwardedStarRings);
    }

    public void Trigger_DEV_UnlockAllCharacters() => PropertyStore.SaveAfter(() =>
    {
        // Kestro is left out by starting one above him, and NUMCHARACTERS is the end mark, not a
        // courier. The loop counts through the enum's values, so a courier placed outside that
        // range would not be unlocked.
        for (Characters.Type courier = Characters.Type.Kestro + 1; courier < Characters.Type.NUMCHARACTERS; courier++)
        {
            if (courier == Characters.Type.Quentle)
                continue;
            CharacterState.UnlockCharacter(courier);
            // A courier without a store entry is only unlocked. For the others the entry is marked
            // as purchased too, so that the store agrees with the character's state.
            if (StoreContent.GetStoreEntryForCharacter(courier) is { } entry)
                StoreContent.OneShot_MarkPurchased(entry);
        }
    });

    public void Trigger_DeleteSaveData()
    {
        // The local reset is requested before the cloud is forced to take a save, so keep these
        // two in this order.
        PropertyStore.SaveAfter(ResetGameData);
        Community.Instance.CloudStore.ForceSaveDataToCloud(null);
    }

    public void Trigger_DEV_ReloadSavegame() => PropertyStore.Load(loadDelegates: false);

    public void Trigger_DEV_CopySaveGameToClip() => SaveGameTools.CopySavegameToClipboard();

    public void Trigger_DEV_CopySaveGameDiff() => SaveGameTools.CopyDifferencesToClipboard();

    public void Trigger_DEV_CacheCurrentSaveGame() => SaveGameTools.CacheSaveGame(withCloudData: true, localCloudData: false);

    public void Trigger_DEV_ListPropertiesInDebugConsole() => SaveGameTools.DumpPropertiesToDebugOnDevice();

    public void Trigger_DEV_CompareCacheAp() => SaveGameTools.GetDifferencesCacheToCurrentProperties();

    public void Trigger_DeleteBundleCache() => Bundle.ClearCache();

    // Neither the age gate, the games service nor the billing service can undo anything: these three buttons are disabled.
    public void Trigger_DEV_ClearAgeDeclaration() => PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    public void Trigger_DEV_ResetGCAchievements() { }
    public void Trigger_IAP_AndroidConsumeAllPurchase() { }

    public void Trigger_SetLanguage_US() => Speak(Language.English_US);
    public void Trigger_SetLanguage_G() => Speak(Language.German);
    public void Trigger_SetLanguage_F() => Speak(Language.French);
    public void Trigger_SetLanguage_S() => Speak(Language.Spanish);
    public void Trigger_SetLanguage_I() => Speak(Language.Italian);
    public void Trigger_SetLanguage_Ru() => Speak(Language.Russian);
    public void Trigger_SetLanguage_Br() => Speak(Language.Portuguese_Brazil);
    public void Trigger_SetLanguage_Ch() => Speak(Language.Chinese_Simplified);
    public void Trigger_SetLanguage_Ch_Tr() => Speak(Language.Chinese_Traditional);
    public void Trigger_SetLanguage_Indo() => Speak(Language.Indonesian);
    public void Trigger_SetLanguage_Thai() => Speak(Language.Thai);
    public void Trigger_SetLanguage_Turkish() => Speak(Language.Turkish);
    public void Trigger_SetLanguage_Vn() => Speak(Language.Vietnamese);

    /// <summary>
    /// Puts the separate systems back first, then the property store, and then sets again what has
    /// to hold after the store's reset. Moving a later step above PropertyStore.Reset would let the
    /// reset undo what that step wrote to the store.
    /// </summary>
    static void ResetGameData()
    {
        WheelOfFortuneSettings.Instance.Reset();
        EventProgress.DEBUG_ResetCurrentProgress();
        Carousel.FrontCharacter = Characters.Type.Kestro;
        PowerUpsInventory.Reset();
        MissionTracker.ResetMissionProgress();
        PropertyStore.Reset(loadingStateOk: false);
        PowerUpsInventory.SetFlags();

        // The setter acts: a skipped tutorial stays skipped.
        TutorialSystem.autoskip = TutorialSystem.autoskip;
        PlayerStats.Reset();
        PaidUser.Reset();
        // Cleared before the event below, so that listeners that look at the flag find it false.
        PropertyStore.ActiveProperties.freshSavegame = false;
        // Comes last: it hands the reset properties to the listeners as a load does, so they must
        // be complete by now.
        LoadEvent.GenerateEvent(PropertyStore.ActiveProperties);
    }

    static void Speak(Language language) => QVLanguage.State.ForceCurrentLanguage(language);

    /// <summary>
    /// The dialog is switched off, so the goods arrive without a reward page. "Dev Rings" labels
    /// both awards, the star rings included.
    /// </summary>
    static void Award(string entry, int quantity)
        => StorePurchases.RequestReward(entry, quantity, 0, StorePurchases.ShowDialog.No, "Dev Rings", DialogContent_PlayerReward.DialogType.SimpleReward);
}
