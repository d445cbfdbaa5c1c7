namespace Farlane.Game;

/// <summary>Stands in: the advert between a run and its results. There is none, so it leads on at once.</summary>
public sealed class MenuGameOverInterstitial : MenuRoot
{
    protected override void Step()
    {
        if (IsShowing)
            MoveToNextPage();
    }

    public override bool IsBackButtonAllowed() => false;

    public void MoveToNextPage()
    {
        MenuStack.SetForcedPageTrue();
        MenuStack.MoveToPage(MenuEnums.menu_game_over, true);
    }
}
