/*
 * Lets the player leaf through the characters of the upgrades page, by swiping or through the two
 * public carousel methods. Both ways end in Move, which turns the carousel, brings the lock flag
 * up to date and raises RefreshUpgrades. Show sets both flags for whichever character is in front
 * when the page opens.
 */
namespace Farlane.Game;

/// <summary>The upgrades as a plain page of the store, which is swiped from courier to courier.</summary>
public sealed class MenuStoreUpgrades : MenuStore
{
    /// <summary>Pops at each step.</summary>
    [Authored] QVPop? m_animator;

    // Read by bindings.
    public bool m_unlockedMultiple = true;
    public bool m_characterLocked;

    readonly SimpleGestureMonitor m_simpleGestureMonitor = new();

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        m_simpleGestureMonitor.reset();
        // When the next character is the front one again, there is no other to turn to.
        m_unlockedMultiple = Carousel.PeekNext() != (int)Carousel.FrontCharacter;
        UpdateLockStatus();
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.CharacterUpgrades);
    }

    public void UpdateLockStatus() => m_characterLocked = !CharacterState.CharacterUnlocked(Carousel.FrontCharacter);

    public void MoveCarouselLeft() => Move(Carousel.MoveLeft);

    public void MoveCarouselRight() => Move(Carousel.MoveRight);

    protected override void Step()
    {
        if (!IsShowing || DialogStack.IsDialogShown || StoreUtils.IsStoreActive())
            return;
        m_simpleGestureMonitor.Update();
        // Positive in the right half: on a screen 1000 wide, a start at 700 gives 200, so only a
        // left swipe counts.
        float fromMiddle = m_simpleGestureMonitor.GestureStartPosition.X - Screen.Width / 2f;
        if (m_simpleGestureMonitor.swipeLeftDetected() && fromMiddle > 0)
            MoveCarouselRight();
        else if (m_simpleGestureMonitor.swipeRightDetected() && fromMiddle < 0)
            MoveCarouselLeft();
    }

    void Move(Action turn)
    {
        m_storeFront?.NotificationReset();
        turn();
        m_animator?.Pop();
        UpdateLockStatus();
        EventDispatch.GenerateEvent("RefreshUpgrades");
    }
}
