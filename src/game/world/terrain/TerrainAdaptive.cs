namespace Farlane.Game;

/// <summary>
/// The hills. Their grid is far too large to draw whole: patches of it become meshes as they come near the camera. Its object
/// stands at the grid's first corner.
/// </summary>
public sealed class TerrainAdaptive : Component
{
    const int PatchSquares = 28, PatchPoints = PatchSquares + 1, PatchesAround = 2, PatchesAcross = 2 * PatchesAround + 1;

    readonly Patch[] m_patches = [.. Enumerable.Range(0, PatchesAcross * PatchesAcross).Select(_ => new Patch())];
    readonly TerrainGrid m_grid = new(new TerrainManager.TerrainSetting());

    Material? m_material;

    /// <summary>What grows and stands on the hills; a change holds from the next export.</summary>
    public Mesh[] Growth { get; set; } = [];

    public void ExportMesh(TerrainMask mask, TerrainManager.TerrainSetting setting, Texture textureNoise, Material material)
    {
        m_material = material;
        m_grid.Setting = setting;
        m_grid.Raise(textureNoise, mask);
        foreach (Patch patch in m_patches)
            patch.Place = null;
    }

    protected override void LateStep()
    {
        if (m_material is null || Camera.Main is not { } camera || Heights.IsCameraAboveClouds)
            return;
        Vector3 eye = Transform.ToLocal(camera.Transform.Position) / (m_grid.SquareSize * PatchSquares);
        for (int z = Math.Max((int)eye.Z - PatchesAround, 0); z <= (int)eye.Z + PatchesAround; z++)
            for (int x = Math.Max((int)eye.X - PatchesAround, 0); x <= (int)eye.X + PatchesAround; x++)
            {
                Patch patch = m_patches[x % PatchesAcross + z % PatchesAcross * PatchesAcross];
                if (patch.Place != (x, z))
                {
                    m_grid.Fill(patch.Mesh, x * PatchSquares, z * PatchSquares, PatchSquares);
                    patch.Surf.Wash(patch.Mesh);
                    patch.Growth.Plant(m_grid, x * PatchSquares, z * PatchSquares, Growth);
                }
                patch.Place = (x, z);
                Draw.Mesh(patch.Mesh, m_material, Transform.World);
                patch.Growth.DrawAt(Transform.World, camera.Transform.Position);
                // From the road it lies behind the mist.
                if (Heights.ShareOfFlight > 0)
                    patch.Surf.DrawAt(Transform.World);
            }
    }

    sealed class Patch
    {
        public Mesh Mesh { get; } = new(PatchPoints * PatchPoints);
        public Surf Surf { get; } = new(PatchPoints * PatchPoints);
        public HillGrowth Growth { get; } = new(PatchSquares);
        public (int X, int Z)? Place { get; set; }
    }
}
