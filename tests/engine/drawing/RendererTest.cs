namespace Farlane.Tests;

public class RendererTest
{
    readonly NoWindow m_window = new();

    public RendererTest() => Loop.Start(FarlaneGame.Setup(new Doors { Window = m_window }));

    [Fact]
    public void Only_renderers_that_are_switched_on_are_drawn_in_whatever_order_they_went()
    {
        SceneObject[] things = [.. Enumerable.Range(0, 5).Select(Square)];
        things[1].Active = false;
        things[4].Destroy();
        things[0].Active = false;
        things[1].Active = true;
        Loop.Step();

        Assert.Equal([1, 2, 3], m_window.Drawn!.Items.ToArray().Select(item => item.Layer).Order());
    }

    [Fact]
    public void The_bounds_of_a_turned_mesh_hold_all_of_it()
    {
        SceneObject square = Square(0);
        square.Transform.Angles = new Vector3(0, 0, 45);
        Assert.Equal(2 * MathF.Sqrt(2), square.Need<MeshRenderer>().Bounds.Size.X, 3);
    }

    [Fact]
    public void A_line_turns_its_whole_width_to_the_camera()
    {
        new SceneObject("Lens").Add<Camera>().Transform.Position = new Vector3(0, 10, 1);
        LineRenderer line = new SceneObject("Trail").Add<LineRenderer>();
        (line.SharedMaterial, line.Width) = (new Material(), .5f);
        line.Points.AddRange([Vector3.Zero, Vector3.UnitZ, 2 * Vector3.UnitZ]);
        Loop.Step();

        Mesh band = m_window.Drawn!.Items[0].Mesh;
        Assert.Equal(new Vector3(.5f, 0, 2), band.Bounds.Size);
        Assert.Equal(12, band.Triangles.Length);
    }

    static SceneObject Square(int layer)
    {
        MeshRenderer renderer = new SceneObject("Square") { Layer = layer }.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (Primitives.Square, new Material());
        return renderer.Object;
    }
}
