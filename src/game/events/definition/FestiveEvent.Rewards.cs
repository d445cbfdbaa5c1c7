using static Farlane.Game.StoreContent;

namespace Farlane.Game;

// The prize, and the cheaper entries that take its place in the store as the player gets on.
public sealed partial class FestiveEvent
{
    /// <summary>The first that the player can still receive is the prize.</summary>
    public List<RewardObject> m_lRewardList = [];
    public List<EventRewardOverides> m_lRewardOverides = [];
    public bool m_enableAlternativeReward;
    public string m_alternativeRewardStoreId = FestiveEventManager.DEFAULT_ALTERNATIVE_REWARD;
    public StoreEntry? m_lastRewardGranted;

    string? m_currentlyActivatedStoreOveride;

    public enum RewardType
    {
        ItemName,
        FunctionCall,
    }

    public bool WillGrantAlternativeReward => m_enableAlternativeReward && IsCharacterRewardOwned(GetEventCharacterReward());

    /// <summary>What winning gives this player.</summary>
    public StoreEntry? DueReward => WillGrantAlternativeReward ? GetStoreEntry(m_alternativeRewardStoreId) : GetRewardItem(allowOveride: true);

    /// <summary>The last in the list that the player's tokens have reached.</summary>
    public EventRewardOverides? ReachedOverride
    {
        get
        {
            long hundredfold = EventProgress.LoadProgressFromSaveGame(this) * 100L;
            EventRewardOverides? reached = null;
            foreach (EventRewardOverides offer in m_lRewardOverides)
                if ((long)offer.percentageComplete * m_iCollectibleAmountRequired <= hundredfold)
                    reached = offer;
            return reached;
        }
    }

    public static bool IsRewardValidForPlayer(StoreEntry? entry)
        => entry is not null
            && !OneShot_IsPurchased(entry)
            && !(entry.m_type == EntryType.Character && CharacterState.CharacterUnlocked(entry.m_character));

    public static bool IsCharacterRewardOwned(StoreEntry? entry) => !IsRewardValidForPlayer(entry);

    public static void HideEventOverideStates(string identifier)
        => GetStoreEntryNoAsserts(identifier, Identifiers.Name, allowOveride: false)?.Set(StoreEntry.State.Hidden, true);

    public StoreEntry? GetRewardItem(bool allowOveride) => FirstReward(allowOveride, mayBeOwned: false);

    public StoreEntry? GetRewardItemNoValidCheck(bool allowOveride) => FirstReward(allowOveride, mayBeOwned: true);

    /// <summary>The first courier of the list, owned or not; without one, the last item.</summary>
    public StoreEntry? GetEventCharacterReward()
    {
        if (!StoreInitialised)
            return null;
        StoreEntry? entry = null;
        foreach (RewardObject reward in m_lRewardList)
        {
            if (reward.rewardType != RewardType.ItemName || reward.rewardIdentifier == "")
                continue;
            entry = GetStoreEntry(reward.rewardIdentifier);
            if (entry?.m_type == EntryType.Character)
                break;
        }
        return entry;
    }

    /// <summary>Ends the event also when there is nothing to give, or its dialog would come back for ever.</summary>
    public void GrantEventRewards() => PropertyStore.SaveAfter(() =>
    {
        if (DueReward is { } entry)
            Grant(entry);
        else
            Log.Error($"The event {m_sEventName} was won, but the store has no prize for it");
        EventProgress.RewardsGiven(this);
    });

    /// <summary>In percent; -1 for an entry that is none of the event's offers.</summary>
    public int GetDiscountAmountForOverride(StoreEntry? entry)
        => m_lRewardOverides.Find(offer => offer.reward.rewardIdentifier == entry?.m_identifier)?.rewardDiscount ?? -1;

    /// <summary>The store asks this for every identifier that it looks up.</summary>
    public string EventRewardProgressOveride(string currentIdentifier)
    {
        if (ReachedOverride is not { } offer || GetRewardItem(allowOveride: false)?.m_identifier != currentIdentifier)
            return currentIdentifier;
        string replacement = offer.reward.rewardIdentifier;
        if (m_currentlyActivatedStoreOveride is { } earlier && earlier != replacement)
            HideEventOverideStates(earlier);
        return m_currentlyActivatedStoreOveride = replacement;
    }

    /// <summary>Puts the prize back on the shelf at its usual price.</summary>
    public void ClearEventProductOverides()
    {
        if (m_lRewardOverides.Count == 0)
            return;
        if (GetRewardItemNoValidCheck(allowOveride: false) is { IsOneShot: true } prize)
            prize.Set(StoreEntry.State.Hidden, false);
        foreach (EventRewardOverides offer in m_lRewardOverides)
            HideEventOverideStates(offer.reward.rewardIdentifier);
        m_currentlyActivatedStoreOveride = null;
    }

    StoreEntry? FirstReward(bool allowOveride, bool mayBeOwned)
    {
        if (!StoreInitialised)
            return null;
        foreach (RewardObject reward in m_lRewardList)
        {
            StoreEntry? entry = reward.rewardType == RewardType.FunctionCall
                ? FestiveEventManager.Instance.CallCustomFunctionForReward(reward.rewardIdentifier)
                : GetStoreEntryNoAsserts(reward.rewardIdentifier, Identifiers.Name, allowOveride);
            if (mayBeOwned ? entry is not null : IsRewardValidForPlayer(entry))
                return entry;
        }
        return null;
    }

    void Grant(StoreEntry entry)
    {
        entry.Set(StoreEntry.State.RemoveAds, false);
        m_lastRewardGranted = entry;
        StorePurchases.RequestReward(
            entry.m_identifier, 1, (int)DialogContent_PlayerReward.Reason.Event_Unlock, StorePurchases.ShowDialog.No, "event_won");
        if (entry.m_type == EntryType.Character)
            Carousel.FrontCharacter = entry.m_character;
    }

    /// <summary>The identifier of an item is in the store's form.</summary>
    public readonly record struct RewardObject(string rewardIdentifier, RewardType rewardType);
}
