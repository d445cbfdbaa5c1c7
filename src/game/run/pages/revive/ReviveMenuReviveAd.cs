namespace Farlane.Game;

/// <summary>The revive for a video. It sits on the page's root, since its button is gone while the video plays.</summary>
public sealed class ReviveMenuReviveAd : Component
{
    public const string FreeReviveEvent = "videosforrevives";

    const int SecondsOfBlockedInput = 5;
    const float SecondsAfterReward = .5f;

    [Authored] ReviveMenuVideoFailSafteyNet VideoFailCatcher = null!;

    bool m_isWaitingForConfirmation;

    /// <summary>A video has revived the runner in this run.</summary>
    public static bool Used { get; private set; }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnEventAwarded", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "OnContinueGameOk", "OnContinueGameCancel", "OnNewGameStarted");
    }

    public void Trigger_StartRevive() => ParentalGateController.Instance.CheckRequestSetAge(_ => StartRevive(), true, false);

    void StartRevive()
    {
        if (!JXRewardedVideosManager.IsVideoAvailable())
        {
            JXRewardedVideosManager.LoadVideo();
            EventDispatch.GenerateEvent("VideoReviveRequested", true);
            return;
        }
        m_isWaitingForConfirmation = true;
        VideoFailCatcher.CheckForAdvertStart();
        JXBannerAdManager.CloseBannerAd(isLarge: true);
        ScreenBlockController.Instance.BlockForXSeconds(SecondsOfBlockedInput);
        EventDispatch.GenerateEvent("VideoReviveRequested", false);

        // A store that is busy shows no video, and the safety net would end the run.
        if (StorePurchases.RequestPurchase(FreeReviveEvent, StorePurchases.LowCurrencyResponse.Fail) is null)
        {
            ScreenBlockController.Instance.DisableBlocking();
            EventDispatch.GenerateEvent("VideoReviveRequested", true);
        }
    }

    void Event_OnEventAwarded(StoreContent.StoreEntry entry)
    {
        if (!m_isWaitingForConfirmation || entry.m_identifier != FreeReviveEvent)
            return;
        m_isWaitingForConfirmation = false;
        VideoFailCatcher.StopWatching();

        // A reward that comes long after the close finds the offers back, and would be booked as a free revive.
        EventDispatch.GenerateEvent("VideoReviveRequested", false);
        GameUnloader.DoWhileSafe(() => StartRoutine(ContinueGame()), GameUnloader.ReloadTrigger.SDKInactive);
    }

    void Event_OnContinueGameOk(bool free) => m_isWaitingForConfirmation = false;

    void Event_OnContinueGameCancel() => m_isWaitingForConfirmation = false;

    void Event_OnNewGameStarted() => Used = m_isWaitingForConfirmation = false;

    static IEnumerator ContinueGame()
    {
        yield return Wait.Seconds(SecondsAfterReward);
        ScreenBlockController.Instance.DisableBlocking();
        Used = true;
        EventDispatch.GenerateEvent("OnContinueGameOk", true);
    }
}
