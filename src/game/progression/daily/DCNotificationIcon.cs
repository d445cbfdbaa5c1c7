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
        NotificationID.DailyReward => DailyRewards.IsRewardDue(),
        NotificationID.Missions => MissionTracker.IsAnyMissionComplete(),
        _ => false,
    };
}
