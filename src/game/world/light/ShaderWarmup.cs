namespace Farlane.Game;

/// <summary>
/// A driver compiles a shader when something is first drawn with it, which takes several frames. This draws a particle with each
/// material while the scene is still behind the loading screen.
/// </summary>
public sealed class ShaderWarmup : Component, IPreloader
{
    const float Particle = .0001f;

    readonly HashSet<(Material Material, bool IsSkinned)> m_looks = [];

    public IEnumerator Preload()
    {
        foreach (string file in Loop.Doors.Files.List("materials").Where(file => Path.GetDirectoryName(file) == "materials"))
            m_looks.Add((Assets.Load<Material>(Path.GetFileNameWithoutExtension(file)), false));
        yield break;
    }

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        foreach (MeshRenderer renderer in Scenes.FindAll<MeshRenderer>(evenInactive: true))
            if (renderer is { Bones.Count: > 0, SharedMaterial: { } worn })
                m_looks.Add((worn, true));
        foreach ((Material material, bool isSkinned) in m_looks)
            WarmUp.Shader(material, camera, isSkinned);
        Vector3 ahead = camera.Transform.ToWorld(Vector3.UnitZ * (2 * camera.NearPlane));
        Draw.Shadow(ahead, Vector3.UnitY, Particle);
        Draw.Pool(ahead, Vector3.UnitY, Particle, Colour.Clear);
        Draw.Glow(ahead, Particle, Colour.Clear);
        Draw.Glint(ahead, Particle, Colour.Clear);
        Enabled = false;
    }
}
