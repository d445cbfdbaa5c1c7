namespace Farlane.Game;

/// <summary>Slides down each mission that has come further since it was last seen, lets its bar fill, and closes itself.</summary>
public sealed class MissionUI_ToastOverlay : OverlayRoot
{
    public const string Name = "Mission Progress Toast";

    const float SecondsBeforeFirst = 1;

    [Authored] AudioClip? m_slideAudio;
    [Authored] MissionUI_BannerContent m_content = null!;
    [Authored] RectTransform m_slideTarget = null!;

    // Real seconds.
    [Authored] float m_slideSpeed = .25f;
    [Authored] float m_displayDuration = .5f;

    public static void Display()
    {
        // That overlay fills the same bars.
        if (MissionUI_ProgressOverlay.GetInstance() is { IsHidden: true })
            OverlaySystem.Instance.ShowOverlay(Name);
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_content.Object.Active = false;
        StartRoutine(AnimateProgress());
    }

    public override void Hide()
    {
        base.Hide();
        StopRoutines();
    }

    protected override void Start()
    {
        base.Start();
        EventDispatch.RegisterInterest("MenuLeavingPage", this);
    }

    protected override void Step()
    {
        if (IsShowing && MissionTracker.InGame())
            Close();
    }

    /// <summary>The next page may have something of its own in that place. What was not told comes on the next showing.</summary>
    void Event_MenuLeavingPage(MenuEnums pageIdentifierEnum)
    {
        if (IsShowing)
            Close();
    }

    Vector2 GetSlideTarget() => new(0, 2 * m_slideTarget.SizeDelta.Y);

    IEnumerator AnimateProgress()
    {
        yield return Wait.RealSeconds(SecondsBeforeFirst);
        foreach (MissionTracker.ActiveMission mission in MissionTracker.CurrentActiveMission)
        {
            if (MissionUtils.GetMissionAnimatedProgress(mission) >= MissionUtils.GetMissionProgress(mission))
                continue;
            while (!GameState.IsSettled || DialogStack.IsDialogShown)
                yield return null;
            m_content.m_missionIndex = mission.m_activeMissionsIndex;
            m_content.Object.Active = true;
            yield return Slide(GetSlideTarget(), Vector2.Zero);
            while (m_content.UpdateBanner())
                yield return null;
            yield return Wait.RealSeconds(m_displayDuration);
            yield return Slide(Vector2.Zero, GetSlideTarget());
            m_content.Object.Active = false;
        }
        Close();
    }

    IEnumerator Slide(Vector2 from, Vector2 to)
    {
        Audio.PlayClip(m_slideAudio, false);
        return RealTime.Animate(m_slideSpeed, t => m_slideTarget.AnchoredPosition = Vector2.Lerp(from, to, EaseUtilities.InOutCubic(t)));
    }
}
