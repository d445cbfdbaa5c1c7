namespace Farlane.Engine;

/// <summary>Shows where the keys are: the graphic on its object glides from box to box with the focus.</summary>
public sealed class FocusMark : PageComponent
{
    const float Briskness = 28;

    /// <summary>How far it stands out on each side, in canvas units.</summary>
    [Authored] public float Margin { get; set; } = 10;

    Graphic m_graphic = null!;

    protected internal override void Wake() => m_graphic = Need<Graphic>();

    protected internal override void LateStep()
    {
        bool wasSeen = m_graphic.Enabled;
        RectTransform? target = Focus.IsShown ? Focus.Selected?.Transform as RectTransform : null;
        m_graphic.Enabled = target is not null;
        if (target is null)
            return;
        Area box = target.OnScreen;

        // What is still gliding in takes it along.
        Vector2 centre = box.Centre + (target.Object.Get<Graphic>()?.Shift ?? Vector2.Zero);
        float share = wasSeen ? 1 - MathF.Exp(-Briskness * Time.RealDelta) : 1;
        Rect.Position = Vector3.Lerp(Rect.Position, new Vector3(centre, 0), share);
        Rect.SizeDelta = Vector2.Lerp(Rect.SizeDelta, box.Size / Need<Canvas>(Reach.Parents).Scale + new Vector2(2 * Margin), share);
    }
}
