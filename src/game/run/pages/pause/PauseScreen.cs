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
        MissionUI_ProgressOverlay.GetInstance().SetQuitResumeUI();
        base.Show(parameters);
    }

    public override void Hide()
    {
        CloseStore();
        base.Hide();
    }

    public void Trigger_Resume() => MenuStack.MoveToPage(MenuEnums.menu_count_down, false);

    static void CloseStore() => TopRingBarOverlay.Instance.StoreButtonsEnabled = false;
}
