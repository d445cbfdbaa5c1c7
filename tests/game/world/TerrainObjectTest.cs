namespace Farlane.Tests;

public class TerrainObjectTest
{
    public TerrainObjectTest() => Loop.Start(FarlaneGame.Setup(new Doors()));

    [Fact]
    public void An_islet_without_a_summit_stays_under_water_but_not_the_low_ground_round_a_hill()
    {
        const int Points = 13, Corners = 2 * Points - 1;
        var noise = new Texture(Points, Points);
        (int X, int Z, uint Height, bool IsDry)[] spots = [(3, 3, 44, false), (9, 9, 146, true), (8, 9, 44, true), (7, 9, 50, true)];
        foreach (var (x, z, height, _) in spots)
            noise.Pixels[x + z * Points] = height;
        var land = new SceneObject("Land");
        TerrainObject terrain = land.Add<TerrainObject>();
        (terrain.MotraSize, terrain.MaxHeight, terrain.BaseY, terrain.Resolution) = (120, 70, -12, Points - 1);
        (terrain.TextureNoise, terrain.MeshRenderer) = (noise, land.Add<MeshRenderer>());

        terrain.ExportMesh();

        foreach (var (x, z, _, isDry) in spots)
            Assert.Equal(isDry, terrain.MeshRenderer.Mesh!.Vertices[2 * x + 2 * z * Corners].Position.Y > Heights.Sea);
    }
}
