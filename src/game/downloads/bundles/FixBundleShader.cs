namespace Farlane.Game;

/// <summary>Gives the basic shader to the materials of a download that name one which this version of the game does not have.</summary>
public sealed class FixBundleShader : Component
{
    const string Diffuse = "world";

    /// <summary>One material a frame. The materials are shared, so all their users see the change.</summary>
    public IEnumerator RefreshShaders(SceneObject? go)
    {
        if (go is null)
            yield break;
        List<Renderer> renderers = [.. go.GetAll<Renderer>(Reach.AllChildren)];
        foreach (Renderer renderer in renderers)
        {
            if (renderer.SharedMaterial is { } material)
            {
                if (!IsOurs(material.Shader))
                    material.Shader = Diffuse;
                yield return null;
            }
            yield return null;
        }
    }

    /// <summary>The name becomes part of a path, so it must be a plain word.</summary>
    static bool IsOurs(string shader) => shader.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_') && MPFile.Exists($"shaders/{shader}.frag.glsl");
}
