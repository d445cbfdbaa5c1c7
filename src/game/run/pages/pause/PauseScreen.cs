namespace Farlane.Game;

/// <summary>The page over a run that stands still: go on, or give it up.</summary>
public sealed class PauseScreen : MenuRoot
{
    protected override void Start()
    {
        base.Start();
        GameAnalytics.SetPurchaseLocation(GameAnalytics.PurchaseLocations.MissionsPauseScreen);
    }

    public override void Show(object? parameters)
    {
        CloseStore();
        base.Show(parameters);
    }

    public override void Hide()
    {
        CloseStore();
        base.Hide();
    }

    public void Trigger_Resume() => MenuStack.MoveToPage(MenuEnums.menu_count_down, false);

    public void Trigger_Quit()
    {
        MenuTriggers.Instance.Trigger_QuitMidGame();

        // A lesson that waits for its gesture would go on waiting in the menu.
        if (TutorialSystem.IsTeaching)
            EventDispatch.GenerateEvent("TutorialGestureComplete");
    }

    static void CloseStore() => TopRingBarOverlay.Instance.StoreButtonsEnabled = false;
}
