using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>
/// The hills. Their grid is far too large to draw whole: patches of it become meshes as they come near the camera, without what
/// lies under water. Its object stands at the grid's first corner.
/// </summary>
public sealed class TerrainAdaptive : Component
{
    const int PatchCells = 14, PatchPoints = PatchCells + 1, PatchesAround = 2, PatchesAcross = 2 * PatchesAround + 1;

    /// <summary>The pattern of earth and turf repeats so often from the sea to the highest summit.</summary>
    const float Terraces = 7;

    readonly Patch[] m_patches = [.. Enumerable.Range(0, PatchesAcross * PatchesAcross).Select(_ => new Patch())];
    readonly List<Vertex> m_corners = new(PatchPoints * PatchPoints);
    readonly List<int> m_triangles = new(PatchCells * PatchCells * 6);

    TerrainManager.TerrainSetting m_setting = new();
    float[] m_heights = [];
    Material? m_material;

    public void ExportMesh(TerrainMask mask, TerrainManager.TerrainSetting setting, Texture textureNoise, Material material)
    {
        (m_setting, m_material) = (setting, material);
        int points = setting.Resolution + 1;
        Array.Resize(ref m_heights, points * points);
        Span<uint> noise = textureNoise.Pixels;
        int Pixel(int point, int pixels) => (int)MathF.Round((pixels - 1f) * point / setting.Resolution);
        for (int z = 0; z < points; z++)
            for (int x = 0; x < points; x++)
            {
                float red = (byte)noise[Pixel(x, textureNoise.Width) + Pixel(z, textureNoise.Height) * textureNoise.Width] / 255f;
                m_heights[x + z * points] = setting.BaseY + setting.MaxHeight * red * (1 - mask[x, z]);
            }
        foreach (Patch patch in m_patches)
            patch.Place = null;
    }

    /// <summary>Beyond the grid its edge goes on.</summary>
    public float HeightAt(int x, int z) => m_heights[Math.Clamp(x, 0, m_setting.Resolution) + Math.Clamp(z, 0, m_setting.Resolution) * (m_setting.Resolution + 1)];

    protected override void LateStep()
    {
        if (m_material is null || Camera.Main is not { } camera || Heights.IsCameraAboveClouds)
            return;
        Vector3 eye = Transform.ToLocal(camera.Transform.Position) / (m_setting.CellSize * PatchCells);
        for (int z = Math.Max((int)eye.Z - PatchesAround, 0); z <= (int)eye.Z + PatchesAround; z++)
            for (int x = Math.Max((int)eye.X - PatchesAround, 0); x <= (int)eye.X + PatchesAround; x++)
            {
                Patch patch = m_patches[x % PatchesAcross + z % PatchesAcross * PatchesAcross];
                if (patch.Place != (x, z))
                    Build(patch, x, z);
                Draw.Mesh(patch.Mesh, m_material, Transform.World);
            }
    }

    void Build(Patch patch, int patchX, int patchZ)
    {
        m_corners.Clear();
        m_triangles.Clear();
        for (int row = 0; row < PatchPoints; row++)
            for (int column = 0; column < PatchPoints; column++)
            {
                m_corners.Add(CornerAt(patchX * PatchCells + column, patchZ * PatchCells + row));
                if (row > 0 && column > 0)
                    AddCell(m_corners.Count - 1);
            }
        patch.Mesh.Set(CollectionsMarshal.AsSpan(m_corners), CollectionsMarshal.AsSpan(m_triangles));
        patch.Place = (patchX, patchZ);
    }

    Vertex CornerAt(int x, int z)
    {
        float height = HeightAt(x, z), up = height / m_setting.MaxHeight;
        return new Vertex
        {
            Position = new(x * m_setting.CellSize, height, z * m_setting.CellSize),
            Normal = Vector3.Normalize(new(HeightAt(x - 1, z) - HeightAt(x + 1, z), 2 * m_setting.CellSize, HeightAt(x, z - 1) - HeightAt(x, z + 1))),
            Uv = new(.5f, (height - Heights.Sea) / m_setting.MaxHeight * Terraces),
            Colour = new(new Vector3(.75f + .25f * up), 0),
        };
    }

    void AddCell(int farRight)
    {
        int farLeft = farRight - 1, right = farRight - PatchPoints, left = right - 1;
        if (IsDry(left) || IsDry(right) || IsDry(farLeft) || IsDry(farRight))
            m_triangles.AddRange(left, farLeft, right, right, farLeft, farRight);
    }

    bool IsDry(int corner) => m_corners[corner].Position.Y > Heights.Sea;

    sealed class Patch
    {
        public Mesh Mesh { get; } = new(PatchPoints * PatchPoints);
        public (int X, int Z)? Place { get; set; }
    }
}
