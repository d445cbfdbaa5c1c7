namespace Farlane.Game;

/// <summary>Scrolls the two layers of ripples on all water. The shader lays them on by world position, so they stay put while the sea moves.</summary>
public sealed class WaterAlpha : Component
{
    /// <summary>Widths of the texture a second.</summary>
    [Authored] Vector2 m_scrollSpeedA;
    [Authored] Vector2 m_scrollSpeedB;

    protected override void LateStep()
    {
        var scroll = new Vector4(Scrolled(m_scrollSpeedA.X), Scrolled(m_scrollSpeedA.Y), Scrolled(m_scrollSpeedB.X), Scrolled(m_scrollSpeedB.Y));
        Material.Everywhere.Set("rippleScroll", scroll);
    }

    static float Scrolled(float speed) => (float)(Time.Now * speed % 1);
}
