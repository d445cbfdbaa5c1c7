namespace Farlane.Game;

/// <summary>A piece of land shaped by noise alone, for scenes without a track. Its object stands at the first corner.</summary>
public sealed class TerrainObject : Component
{
    /// <summary>Side of its square.</summary>
    [Authored] public int MotraSize { get; set; }
    [Authored] public float MaxHeight { get; set; }
    [Authored] public Texture TextureNoise { get; set; } = null!;

    /// <summary>Cells on each side.</summary>
    [Authored] public int Resolution { get; set; }
    [Authored] public float BaseY { get; set; }
    [Authored] public MeshRenderer MeshRenderer { get; set; } = null!;

    /// <summary>Always makes a new mesh.</summary>
    public void ExportMesh()
    {
        var grid = new TerrainGrid(new TerrainManager.TerrainSetting(MotraSize: MotraSize, MaxHeight: MaxHeight, Resolution: Resolution, BaseY: BaseY));
        grid.Raise(TextureNoise, mask: null);
        MeshRenderer.Mesh = new Mesh();
        grid.Fill(MeshRenderer.Mesh, firstX: 0, firstZ: 0, squares: grid.Squares);
    }

    protected override void Start() => ExportMesh();
}
