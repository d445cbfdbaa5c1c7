namespace Farlane.Benchmarks;

/// <summary>200 rectangles in a grid: at rest, all moved, and searched by a pointer that hits none of them.</summary>
public class PageLayoutBenchmarks
{
    const int Rectangles = 200;

    Canvas m_canvas = null!;
    Layout m_grid = null!;

    [GlobalSetup]
    public void MakePage()
    {
        Loop.Start(FarlaneGame.Setup(new Doors()));
        var page = new SceneObject("Page");
        m_canvas = page.Add<Canvas>();
        page.Add<Raycaster>();
        m_grid = page.Add<Layout>();
        m_grid.How = Layout.Order.Grid;
        for (int i = 0; i < Rectangles; i++)
            new SceneObject("Cell", page).Add<Image>();
        Loop.Step();
    }

    [Benchmark]
    public void Untouched() => m_canvas.Arrange();

    [Benchmark]
    public void AllMoved()
    {
        m_grid.Padding = Vector4.One - m_grid.Padding;
        m_canvas.Arrange();
    }

    [Benchmark]
    public SceneObject? Pointed() => Raycaster.Cast(new Vector2(-5));
}
