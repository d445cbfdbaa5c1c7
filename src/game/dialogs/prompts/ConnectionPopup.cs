namespace Farlane.Game;

/// <summary>Says so when something is wanted that needs the internet and there is none.</summary>
public sealed class ConnectionPopup : Component
{
    public static void Trigger_ConnectionPopup()
    {
        if (!Internet.ConnectionAvailable())
            DialogStack.ShowDialog("No Internet Dialog");
    }

    protected override void OnEnabled() => Trigger_ConnectionPopup();
}
