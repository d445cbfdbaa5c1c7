namespace Farlane.Game;

/// <summary>Lets a texture of its object run, like water in a channel.</summary>
public sealed class UVScroller : Component
{
    [Authored] string textureName = "_MainTex";

    /// <summary>A renderer has one material, so this counts the renderers of the object.</summary>
    [Authored] int materialIndex;

    /// <summary>Widths and heights of the texture a second.</summary>
    [Authored] Vector2 uvAnimationRate;
    [Authored] Vector2 uvOffset;

    Renderer m_renderer = null!;

    protected override void Wake() => m_renderer = Object.GetAll<Renderer>().ToArray().ElementAtOrDefault(materialIndex)
        ?? throw new ContentError($"{Object.Source}: {this} has no material {materialIndex}");

    protected override void LateStep()
    {
        uvOffset += uvAnimationRate * Time.Delta;
        uvOffset -= Vector2.Truncate(uvOffset);
        if (m_renderer.Enabled)
            m_renderer.Material.Set(textureName, new Area(uvOffset.X, uvOffset.Y, 1, 1));
    }
}
