namespace Farlane.Game;

/// <summary>Darkens what lies behind the top dialog, softly both ways. It lingers, so that it stays where one dialog follows another.</summary>
public sealed class DialogShade : PageComponent
{
    const float FadeSeconds = .15f;

    [Authored] Canvas m_dimmer = null!;

    protected override void LateStep()
    {
        Need<Canvas>().Order = m_dimmer.Order;
        CanvasGroup group = Need<CanvasGroup>();
        float change = IndependantTimeDelta.Delta / FadeSeconds;
        group.Opacity = Math.Clamp(group.Opacity + (DialogStack.IsDialogShown ? change : -change), 0, 1);
    }
}
