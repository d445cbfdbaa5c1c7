namespace Farlane.Game;

/// <summary>Tells content that its rectangle has another size.</summary>
public sealed class UIDimensionsMonitor : PageComponent
{
    [Authored] CallbackList m_onDimensionsChanged = new();

    protected override void OnResized() => m_onDimensionsChanged.Run();
}
