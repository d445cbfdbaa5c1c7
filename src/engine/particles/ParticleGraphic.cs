namespace Farlane.Engine;

/// <summary>
/// Shows the particle system beside it on a page. Pages can only multiply a picture by a colour, so each quad comes twice:
/// the paint from the lower half of the texture, then its white lights from the upper half.
/// </summary>
sealed class ParticleGraphic : Graphic
{
    public ParticleGraphic() => IsTarget = false;

    protected override void Build(List<PageVertex> corners)
    {
        Picture ??= Assets.Find<Texture>("effects/particles_on_pages");
        ParticleBrush brush = ParticleSystems.CleanBrush;
        Get<ParticleSystem>()?.Draw(brush, ParticleView.OfPage);
        for (ReadOnlySpan<Vertex> rest = brush.Corners; !rest.IsEmpty; rest = rest[4..])
        {
            foreach (Vertex corner in rest[..4])
                corners.Add(OnPage(corner, half: 0, (Colour)Vector4.SquareRoot(corner.Colour) with { A = corner.Colour.W }));
            foreach (Vertex corner in rest[..4])
                corners.Add(OnPage(corner, half: 1, Colour.White with { A = corner.Colour.W }));
        }
    }

    static PageVertex OnPage(in Vertex corner, int half, Colour colour)
        => new() { Position = new(corner.Position.X, corner.Position.Y), Uv = corner.Uv with { Y = (corner.Uv.Y + half) / 2 }, Colour = colour };
}
