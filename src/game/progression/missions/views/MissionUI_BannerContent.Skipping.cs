namespace Farlane.Game;

// A video skips one mission, and then none for some hours.
public sealed partial class MissionUI_BannerContent
{
    const string SkipEntry = "Skip Mission";

    /// <summary>The mission for which a video was asked last. All banners buy the same entry, and one award skips one mission.</summary>
    static MissionTracker.MissionSpec? s_pendingSkip;

    /// <summary>Asks before the video begins.</summary>
    [Authored] SceneObject? skipMissionPanel;

    // Read by bindings.
    public bool m_skipButtonActive;

    public bool IsAskingToSkip => skipMissionPanel is { Active: true };

    public void Trigger_SkipMission() => ParentalGateController.Instance.CheckRequestSetAge(AgeGate_SkipMission, true, false);

    public void AgeGate_SkipMission(bool isFromOptions)
    {
        skipMissionPanel?.Active = false;
        if (Mission is not { } mission || !CanSkip(mission) || MissionUI_ProgressOverlay.GetInstance().IsUIBlocked())
            return;
        StoreContent.StoreEntry entry = StoreContent.GetStoreEntry(SkipEntry, StoreContent.Identifiers.Name)!;
        entry.m_cost.m_baseCost[0] = mission.m_spec.m_skipCost;
        entry.m_cost.m_playerCost[0] = mission.m_spec.m_skipCost;
        s_pendingSkip = mission.m_spec;
        MissionUI_ProgressOverlay.GetInstance().BlockBannerInput(true);
        StorePurchases.RequestPurchase(SkipEntry, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem, TransactionBackup.StoreType.Google);
    }

    public void WithdrawQuestion() => skipMissionPanel?.Active = false;

    static bool IsSkipEntry(StoreContent.StoreEntry? entry) => entry?.m_identifier == StoreContent.FormatIdentifier(SkipEntry);

    static bool CanSkip(MissionTracker.ActiveMission mission)
        => MissionUI_ProgressOverlay.OffersSkips
            && MissionTracker.SkipAvailable()
            && !mission.IsCompleted
            && !mission.IsCoolingDown
            && !StoreUtils.IsStoreActive();

    void UpdateSkipButton(MissionTracker.ActiveMission mission) => m_skipButtonActive = m_allowSkipButton && !IsAskingToSkip && CanSkip(mission);

    void Event_OnEventAwarded(StoreContent.StoreEntry entry)
    {
        if (!m_allowSkipButton || !IsSkipEntry(entry) || Mission is not { IsCompleted: false } mission || mission.m_spec != s_pendingSkip)
            return;
        s_pendingSkip = null;
        MissionTracker.CompleteActiveMissionViaPurchase(mission);
        if (IsRunning)
            BeginSwap();
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (IsSkipEntry(entry) && result == StorePurchases.Result.Fail)
            s_pendingSkip = null;
    }
}
