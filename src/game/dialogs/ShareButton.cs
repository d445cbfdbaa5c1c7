namespace Farlane.Game;

/// <summary>Shares a success. Below it stands the reward for that, or how long it is until the next one.</summary>
public sealed class ShareButton : Component
{
    /// <summary>Has a place for the time, or stands before it.</summary>
    [Authored] string localizeID_SharingRewardCountDown = "DAILY_CHALLENGE_TIMER";
    [Authored] string localizeID_SharingRewardNoticeTime = "SOCIAL_SHARE_REWARD_TOOLTIP";
    [Authored] SceneObject m_button = null!;
    [Authored] Text m_SharingRewardCountDownText = null!;
    [Authored] Text m_SharingRewardNoticeTimeText = null!;

    Routine? m_sharing;
    long? m_shownSeconds;

    /// <summary>
    /// Who stands on the picture: whoever has run last, also when he was lent. Before the first run since the start the chosen one, also
    /// when the missions came before the main menu.
    /// </summary>
    static string Courier
    {
        get
        {
            Characters.Type runner = CharacterState.Instance.ActiveCharacter;
            if (runner == Characters.Type.NoCharacter)
                runner = CharacterSelection.Instance?.m_lastCharacterSelectedWhoIsUnlocked ?? Carousel.FrontCharacter;
            return runner.ToString();
        }
    }

    public void ShareHighScore(long score) => Share(overlay => overlay.setInit(score, Courier, ShareSocialOverlay.EShareType.HighScore));

    public void ShareLevel(int level) => Share(overlay => overlay.setInit(level, Courier, ShareSocialOverlay.EShareType.LevelUp));

    public void ShareCharacter(Characters.Type character)
        => Share(overlay => overlay.setInit(character.ToString(), ShareSocialOverlay.EShareType.CharacterUnlock));

    public void CheckSharingRewardTime()
    {
        long seconds = Math.Max(0, (long)SharingReward.Instance.GetTimeLeftSharingReward().TotalSeconds);
        if (seconds == m_shownSeconds)
            return;
        m_shownSeconds = seconds;
        m_SharingRewardNoticeTimeText.Object.Active = seconds == 0;
        m_SharingRewardCountDownText.Object.Active = seconds > 0;

        QVLanguageStrings strings = QVLanguage.Strings;
        TimeSpan left = TimeSpan.FromSeconds(seconds);
        string time = $"<color=#FFE78A>{left.Hours}:{left.Minutes:00}:{left.Seconds:00}</color>";
        string countdown = strings.GetString(localizeID_SharingRewardCountDown);
        m_SharingRewardNoticeTimeText.Content = strings.Format(localizeID_SharingRewardNoticeTime, SharingReward.Instance.m_TimeAddToGetSharingReward);
        m_SharingRewardCountDownText.Content = countdown.Contains("{0}") ? string.Format(countdown, time) : $"{countdown} {time}";
    }

    protected override void OnEnabled()
    {
        m_shownSeconds = null;
        m_button.Active = ShareSocialOverlay.CanShare;
        Step();
    }

    protected override void Step()
    {
        if (ShareSocialOverlay.CanShare)
            CheckSharingRewardTime();
    }

    protected override void OnDisabled()
    {
        foreach (SceneObject part in Object.Children)
            part.Active = false;
    }

    void Share(Action<ShareSocialOverlay> prepare)
    {
        if (m_sharing is { IsRunning: true })
            return;
        prepare(ShareSocialOverlay.Instance);
        m_sharing = StartRoutine(ShareSocialOverlay.Instance.UpdateSharedImage(CheckSharingRewardTime));
    }
}
