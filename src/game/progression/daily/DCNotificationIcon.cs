namespace Farlane.Game;

/// <summary>Tells the badge of a button whether something is waiting behind it today.</summary>
public sealed class DCNotificationIcon : Component
{
    [Authored] NotificationID m_notificationIdentifier;

    public enum NotificationID
    {
        None,
        DailyChalenge,
        WheelOfFortune,
        MainMenu,
        DailyReward,
        Missions,
    }

    // Read by bindings.
    public bool m_showNotification => m_notificationIdentifier switch
    {
        NotificationID.DailyChalenge => !DCs.IsChallengeCompleted(),
        NotificationID.WheelOfFortune => WheelOfFortuneSettings.Instance.HasFreeSpin,
        NotificationID.MainMenu => WheelOfFortuneSettings.Instance.HasFreeSpin || !DCs.IsChallengeCompleted(),

        // After a missed day the page has to be opened for the week to begin again.
        NotificationID.DailyReward => DailyRewards.IsRewardDue() || DailyRewards.IsSkippedDay(),
        NotificationID.Missions => MissionTracker.IsAnyMissionComplete(),
        _ => false,
    };
}
