namespace Farlane.Game;

/// <summary>Gives another shader to the material of an image below it, and so to all that draw with that material. Then it goes, with its object.</summary>
public sealed class ReplaceUIShaders : Component
{
    [Authored] string m_optimisedUIImageShader = "";

    protected override void Start()
    {
        if (m_optimisedUIImageShader != "" && Get<Image>(Reach.AllChildren) is { } image)
            (image.Material ?? Graphic.UsualMaterial).Shader = m_optimisedUIImageShader;
        Object.Destroy();
    }
}
