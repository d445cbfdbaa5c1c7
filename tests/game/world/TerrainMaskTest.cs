namespace Farlane.Tests;

public class TerrainMaskTest
{
    [Theory]
    [InlineData(20, 20, 1)]
    [InlineData(26, 17, .25f)]
    [InlineData(20, 8, 0)]
    public void The_brush_eases_out_from_the_path(int x, int z, float flat)
    {
        var mask = new TerrainMask(41);
        mask.BrushMap([(20, 20)], brushSize: 0, blurSize: 12);
        Assert.Equal(flat, mask[x, z]);
    }

    [Fact]
    public void A_path_has_no_holes_and_goes_on_beyond_its_end()
    {
        List<(int X, int Z)> cells = TerrainMask.FillPolyline(TerrainMask.WithTail([(5, 0), (3, 4), (3, 5), (3, 5)], steps: 2));
        Assert.Equal([(5, 0), (5, 1), (4, 2), (3, 3), (3, 4), (3, 5), (3, 6), (3, 7)], cells.Distinct());
    }

    [Fact]
    public void A_path_that_leaves_the_grid_does_not_come_back_as_its_mirror_image()
    {
        var mask = new TerrainMask(11);
        mask.BrushMap([mask.PositionToCell(new Vector3(-100, 0, 0), 10), mask.PositionToCell(new Vector3(500, 0, 0), 10)], brushSize: 0, blurSize: 2);
        Assert.All(Enumerable.Range(0, 11), x => Assert.Equal(0, mask[x, 5]));
    }
}
