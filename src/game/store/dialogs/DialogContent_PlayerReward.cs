namespace Farlane.Game;

/// <summary>Opens the reward dialog, and pays the daily reward once more when its video has been watched.</summary>
public sealed class DialogContent_PlayerReward : MonoSingleton<DialogContent_PlayerReward>
{
    public const string DoublingVideo = "VideosDoubleDailyReward";

    const string Congratulations = "DIALOG_CONGRATS";

    /// <summary>Shows the last offer to double once more.</summary>
    static Action? s_offerAgain;

    bool m_isDoublingVideoOpen;

    public enum Reason
    {
        None,
        BeatHighScore,
        Ran5000Meters,
        PostedToSocial,
        AllAchievements,
        FacebookLogin,
        FacebookLike,
        TwitterFollow,
        RateMe,
        FinalDay,
        DailyChallengeComplete,
        WebPurchase,
        KovrinUnlocked,
        WatchVideo,
        TutorialComplete,
        GoogleSpecialEvent,
        TarquilSpecialEvent,
        WheelOfFortuneNormalPrize,
        GPlusLogin,
        GrantooWinner,
        DailyReward,
        Event_Unlock,
        MissionsSetComplete,
        MapActivity,
        DoubleDailyReward,
        DoubleDailyRewardConfirmation,
        OfferWallReward,
        XpLevelUp,
    }

    public enum DialogType
    {
        SimpleReward,

        /// <summary>With the offer to double it for a video.</summary>
        DoubleReward,

        /// <summary>Shows twice the amount: the first half came before the video.</summary>
        DoubleRewardConfirmation,
    }

    /// <summary>Only shows; the store has granted it. Rewards are shown one after another, and never over a run.</summary>
    public static void Display(Reason reason, StoreContent.StoreEntry entry, int quantity, DialogType rewardType)
    {
        if (rewardType == DialogType.DoubleReward)
            s_offerAgain = () => Display(reason, entry, quantity, rewardType);
        DialogQueue.Add(() =>
        {
            Instance.Need<Dialog_PlayerReward>().SetContent(reason, entry, quantity, rewardType);
            DialogStack.ShowDialog("Rewards Dialog");
        });
    }

    public static Content GetContent(Reason reason) => reason switch
    {
        Reason.BeatHighScore => new(Congratulations, "REWARD_REASON_BEAT_HIGH_SCORE"),
        Reason.Ran5000Meters => new(Congratulations, "REWARD_REASON_TRAVELLED_5000_METERS"),
        Reason.PostedToSocial => new(Congratulations, "REWARD_REASON_POSTED_TO_SOCIAL"),
        Reason.AllAchievements => new(Congratulations, "REWARD_REASON_ALL_ACHIEVEMENTS"),
        Reason.FacebookLogin => new("FACEBOOK_LOGIN_COMPLETE_TITLE", "FACEBOOK_LOGIN_COMPLETE_BODY"),
        Reason.FacebookLike => new("FACEBOOK_LIKE_TITLE", "FACEBOOK_LIKE_BODY"),
        Reason.TwitterFollow => new("TWITTER_FOLLOW_TITLE", "TWITTER_FOLLOW_BODY"),
        Reason.RateMe => new("RATE_ME_TITLE", "RATE_ME_BODY"),
        Reason.DailyChallengeComplete => new("COMPLETE_DAILY_CHALLENGE_TITLE", "COMPLETE_DAILY_CHALLENGE_BODY"),
        Reason.WatchVideo => new("WATCH_VIDEO_TITLE", "WATCH_VIDEO_BODY"),
        Reason.TutorialComplete => new("COMPLETE_TUTORIAL_TITLE", "COMPLETE_TUTORIAL_BODY"),
        Reason.WheelOfFortuneNormalPrize => new("DIALOG_WHEEL_NORMAL_PRIZE_TITLE", "DIALOG_WHEEL_NORMAL_PRIZE_BODY"),
        Reason.GPlusLogin => new("GOOGLEPLUS_LOGIN_COMPLETE_TITLE", "GOOGLEPLUS_LOGIN_COMPLETE_BODY"),
        Reason.GrantooWinner => new(Congratulations, "REWARD_REASON_GRANTOOWINNER"),
        Reason.DailyReward => new(Congratulations, "REWARD_REASON_DAILYREWARD"),
        Reason.MissionsSetComplete => new("REWARD_MISSIONS_COMPLETE"),
        Reason.MapActivity => new("MAP_ACTIVITY"),
        Reason.DoubleDailyReward => new(Congratulations, "DOUBLE_DAILY_REWARD_DOUBLE_YOUR_REWARD", "BUTTON_YEAH"),
        Reason.DoubleDailyRewardConfirmation => new(Congratulations, "DOUBLE_DAILY_REWARD_YOU_HAVE_DOUBLED", "BUTTON_COOL"),
        Reason.OfferWallReward => new(Congratulations, "OFFERWALL_REWARD", "BUTTON_COOL"),
        Reason.XpLevelUp => new("XP_LEVEL_UP"),
        _ => new(Congratulations),
    };

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnEventAwarded", this, EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted");
        JXAdsCallbacks.onAdClosedEvent += OnAdClosed;
    }

    protected override void OnDestroyed()
    {
        JXAdsCallbacks.onAdClosedEvent -= OnAdClosed;
        base.OnDestroyed();
    }

    static bool IsDoubling(StoreContent.StoreEntry? entry) => entry is not null && entry == StoreContent.GetStoreEntry(DoublingVideo);

    // Paid in this very frame, since nothing in the save remembers that the video was watched.
    void Event_OnEventAwarded(StoreContent.StoreEntry entry)
    {
        if (!IsDoubling(entry))
            return;
        m_isDoublingVideoOpen = false;
        string reward = DailyRewards.GetDoubleRewardIdentifier();
        if (reward != "")
            Prize.Named(reward).GrantAndShow(Reason.DoubleDailyRewardConfirmation, "Daily Reward", DialogType.DoubleRewardConfirmation);
    }

    // The video comes after its purchase has ended.
    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (!IsDoubling(entry))
            return;
        m_isDoublingVideoOpen = result == StorePurchases.Result.Reward;
        if (result == StorePurchases.Result.Fail)
            s_offerAgain?.Invoke();
    }

    // It was broken off, or there was none: the offer stands.
    void OnAdClosed(JXAds.SDKNetwork network, JXAds.AdType advertType)
    {
        if (!m_isDoublingVideoOpen)
            return;
        m_isDoublingVideoOpen = false;
        s_offerAgain?.Invoke();
    }

    /// <summary>Ids in the language tables.</summary>
    public sealed record Content(string m_titleLoc, string m_infoLoc = "", string? m_buttonLoc = null);
}
