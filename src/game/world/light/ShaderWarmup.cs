namespace Farlane.Game;

/// <summary>
/// A driver compiles a shader when something is first drawn with it, which takes several frames. This draws a speck with each
/// material while the scene is still behind the loading screen.
/// </summary>
public sealed class ShaderWarmup : Component
{
    const float Speck = .0001f;

    [Authored] List<Material> m_materials = [];

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        Vector3 ahead = camera.Transform.ToWorld(Vector3.UnitZ * (2 * camera.NearPlane));
        foreach (Material material in m_materials)
            Draw.Mesh(Primitives.Square, material, Matrix4x4.CreateScale(Speck) * Matrix4x4.CreateTranslation(ahead));
        Draw.Shadow(ahead, Vector3.UnitY, Speck);
        Draw.Pool(ahead, Vector3.UnitY, Speck, Colour.Clear);
        Draw.Glow(ahead, Speck, Colour.Clear);
        Draw.Glint(ahead, Speck, Colour.Clear);
        Enabled = false;
    }
}
