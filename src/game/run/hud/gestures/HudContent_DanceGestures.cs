namespace Farlane.Game;

/// <summary>Shows the swipe that is wanted above the clouds, and the key that does the same.</summary>
public sealed class HudContent_DanceGestures : Component
{
    [Authored] HUDGestureController m_gestureController = null!;

    /// <summary>What the debug menu switches off for pictures.</summary>
    [Authored] RectTransform m_gesturesOn_RectTransform = null!;

    /// <summary>None is a tap, which has no swipe to show.</summary>
    public void PlayGestureDirection(CartesianDir gestureDirection)
    {
        // A quick player is asked for the next swipe while the hand still shows the last one.
        m_gestureController.StopGestureAnimation();
        GesturesHUD.ShowGesture(gestureDirection);
        switch (gestureDirection)
        {
            case CartesianDir.Up:
                m_gestureController.PlayGestureUp();
                break;
            case CartesianDir.Right:
                m_gestureController.PlayGestureRight();
                break;
            case CartesianDir.Down:
                m_gestureController.PlayGestureDown();
                break;
            case CartesianDir.Left:
                m_gestureController.PlayGestureLeft();
                break;
        }
    }

    protected override void OnEnabled()
        => EventDispatch.RegisterInterests(this, "MotionSpringGestureWindowStarted", "MotionSpringGestureWindowEnded", "OnBossReticuleShow", "OnHUDToggle");

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    void Event_MotionSpringGestureWindowStarted(CartesianDir gestureDirection) => PlayGestureDirection(gestureDirection);

    void Event_MotionSpringGestureWindowEnded() => PlayGestureDirection(CartesianDir.None);

    void Event_OnBossReticuleShow(BossAttack.BossAttackInfo bossAttackInfo) => PlayGestureDirection(bossAttackInfo.GestureDir);

    void Event_OnHUDToggle() => m_gesturesOn_RectTransform.Object.Active ^= true;
}
