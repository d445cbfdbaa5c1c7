namespace Farlane.Game;

/// <summary>The place that a page keeps free for the large banner.</summary>
public sealed class LargeBannerFrame : PageComponent
{
    public static LargeBannerFrame? Shown { get; private set; }

    /// <summary>Its upper left one, in pixels from that of the screen.</summary>
    public Vector2 Corner => new(Rect.OnScreen.X, Screen.Height - Rect.OnScreen.High.Y);

    protected override void OnEnabled() => Shown = this;

    protected override void OnDisabled()
    {
        if (Shown == this)
            Shown = null;
    }
}
