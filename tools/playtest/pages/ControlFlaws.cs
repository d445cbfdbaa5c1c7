namespace Farlane.Playtest;

/// <summary>What can be wrong with a control that stands on the screen.</summary>
static class ControlFlaws
{
    /// <summary>What a fingertip covers.</summary>
    const float FingerMillimetres = 7;

    public static string? Find(PageComponent control)
    {
        Area place = control.Rect.OnScreen;
        Vector2 middle = place.Centre;
        bool isAway = place.Within(new Area(0, 0, Screen.Width, Screen.Height)) is not { Width: > 0, Height: > 0 };
        if (isAway || IsMaskedAt(control, middle) || ScreenBlockController.IsBlocking)
            return null;
        if (!IsInWindow(middle))
            return "lies outside the window";

        // While a page is busy it lets all pointers through.
        if (Raycaster.Cast(middle) is not { } hit)
            return null;
        if (ControlAt(middle) != control)
            return $"cannot be pressed: {hit} lies over it";
        float reach = FingerMillimetres / 2 * Screen.PixelsPerMillimetre;
        Vector2[] fingertip = [middle + new Vector2(reach, 0), middle - new Vector2(reach, 0), middle + new Vector2(0, reach), middle - new Vector2(0, reach)];
        return Array.TrueForAll(fingertip, edge => ControlAt(edge) == control || IsMaskedAt(control, edge))
            ? null
            : $"is too small for a finger: {place.Width:0} x {place.Height:0} pixels";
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
