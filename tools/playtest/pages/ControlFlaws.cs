namespace Farlane.Playtest;

/// <summary>What can be wrong with a control that stands on the screen.</summary>
static class ControlFlaws
{
    /// <summary>What a fingertip covers.</summary>
    const float FingerMillimetres = 7;

    public static string? Find(PageComponent control)
    {
        Vector2 middle = control.Rect.OnScreen.Centre;
        if (IsMaskedAt(control, middle) || ScreenBlockController.IsBlocking)
            return null;
        if (!IsInWindow(middle))
            return "lies outside the window";
        if (ControlAt(middle) != control)
            return $"cannot be pressed: {Raycaster.Cast(middle)} lies over it";
        float reach = FingerMillimetres / 2 * Screen.PixelsPerMillimetre;
        Vector2[] fingertip = [middle + new Vector2(reach, 0), middle - new Vector2(reach, 0), middle + new Vector2(0, reach), middle - new Vector2(0, reach)];
        Vector2 size = control.Rect.OnScreen.Size;
        return Array.TrueForAll(fingertip, edge => ControlAt(edge) == control || IsMaskedAt(control, edge)) ? null : $"is too small for a finger: {size.X:0} x {size.Y:0} pixels";
    }

    static PageComponent? ControlAt(Vector2 pixel) => Raycaster.Cast(pixel)?.Get<IFocusable>(Reach.Parents) as PageComponent;

    static bool IsInWindow(Vector2 pixel) => pixel is { X: >= 0, Y: >= 0 } && pixel.X <= Screen.Width && pixel.Y <= Screen.Height;

    /// <summary>It is scrolled away.</summary>
    static bool IsMaskedAt(PageComponent control, Vector2 pixel)
    {
        foreach (Mask mask in control.Object.GetAll<Mask>(Reach.Parents))
            if (!mask.Rect.Covers(pixel))
                return true;
        return false;
    }
}
