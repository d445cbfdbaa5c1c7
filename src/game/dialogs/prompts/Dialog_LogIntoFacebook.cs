namespace Farlane.Game;

/// <summary>Invites to the social login, and shows the rewards that the server names for it.</summary>
public sealed class Dialog_LogIntoFacebook : DialogRoot
{
    const string RewardListRootName = "FbDialogProperties";
    const string RewardlistPropertyName = "FbRewards";
    const string RewardListQuantPropertyName = "FbRewardsQuant";
    const string FbRewardedProperty = "fbRewarded";

    // One item of each list for each place of a reward.
    [Authored] List<Image> m_FBRewardsList = [];
    [Authored] List<Text> m_FBRewardsQuantities = [];
    [Authored] List<SceneObject> m_rewardToHide = [];

    public bool ValidToDisplay() => PropertyStore.IsSaveGameLoaded() && ReadRewards().Count > 0;

    public bool Display()
    {
        bool isRewardGiven = PropertyStore.ActiveProperties.GetBool(FbRewardedProperty);
        DialogStack.ShowDialog(isRewardGiven ? "Reminder Facebook Dialog" : "Log Into Facebook Dialog");
        return true;
    }

    public override void Show(object? parameters)
    {
        LoadContents();
        base.Show(parameters);
    }

    public void FBLogin() => MenuTriggers.Instance.SetFacebookLoginLocation_Popup();

    void LoadContents()
    {
        List<Reward> rewards = ReadRewards();
        for (int place = 0; place < m_rewardToHide.Count; place++)
            m_rewardToHide[place].Active = place < rewards.Count;
        foreach ((int place, Reward reward) in rewards.Index())
        {
            m_FBRewardsList[place].Sprite = reward.Entry.LoadSprite();
            m_FBRewardsQuantities[place].Content = $"x{(long)reward.Quantity * StoreUtils.GetAwardedQuantity(reward.Entry)}";
        }
    }

    List<Reward> ReadRewards()
    {
        List<Reward> rewards = [];
        for (int slot = 1; slot <= m_rewardToHide.Count; slot++)
        {
            string name = ServerValues.GetText(RewardListRootName, RewardlistPropertyName + slot);
            int quantity = ServerValues.GetInt(RewardListRootName, RewardListQuantPropertyName + slot, 0);
            if (name == "" || quantity <= 0)
                continue;
            if (StoreContent.GetStoreEntryNoAsserts(name, StoreContent.Identifiers.Name, true) is { } entry)
                rewards.Add(new Reward(entry, quantity));
            else
                ServerValues.WarnOfUnusable(RewardListRootName, RewardlistPropertyName + slot, name);
        }
        return rewards;
    }

    readonly record struct Reward(StoreContent.StoreEntry Entry, int Quantity);
}
