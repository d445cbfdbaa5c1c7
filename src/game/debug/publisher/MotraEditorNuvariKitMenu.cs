namespace Farlane.Game;

/// <summary>The empty menu of <see cref="NuvariKit_MotraEditor"/>. It tells the delegate of opening and closing as the real one does.</summary>
public sealed class MotraEditorNuvariKitMenu : CustomWindow
{
    MotraEditorNuvariKitMenu() : base("nuvariKit_Menu", "nuvariKit Menu (MotraEditor)")
    {
        AddOpenListener(() => NuvariKit.INSTANCE.SendMessage("handleMenuOpened", "{}"));
        AddCloseListener(() => NuvariKit.INSTANCE.SendMessage("handleMenuClosed", "{}"));
    }

    public static MotraEditorNuvariKitMenu INSTANCE => field ??= new MotraEditorNuvariKitMenu();

    public static void ShowNuvariKitMenu() => INSTANCE.Show();

    protected override void DoShow(SceneObject mainPanelContainer) => AddButtons(mainPanelContainer, ("ExitButton", "Exit", Close));
}
