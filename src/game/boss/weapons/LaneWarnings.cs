using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>Paints the lanes in which something is coming: a band from the weapon to the runner with arrows on it, the brighter the sooner it hits.</summary>
public sealed class LaneWarnings : Component
{
    const int MostVertices = 1024;
    const float AboveRoad = .06f;
    const float BeyondRunner = 7;
    const float ArrowSpacing = 3;
    const float ArrowSpeed = 9;
    const float ArrowThickness = 1.1f;

    readonly Mesh m_mesh = new(MostVertices);
    readonly List<Vertex> m_vertices = new(MostVertices);
    readonly List<int> m_triangles = new(MostVertices * 3 / 2);

    [Authored] Material m_material = null!;
    [Authored] Colour m_bandColour;
    [Authored] Colour m_arrowColour;

    /// <summary>Opacity over the seconds until the hit.</summary>
    [Authored] Curve m_strength = Curve.Flat(1);

    List<Warning> m_marked = new(8);
    List<Warning> m_shown = new(8);

    /// <param name="Source">The point of the lane below the weapon, looking the way that it comes.</param>
    /// <param name="Seconds">Until it is level with the runner.</param>
    public readonly record struct Warning(Track.Lane Lane, LightweightTransform Source, float Seconds);

    /// <summary>What the last picture showed.</summary>
    public IReadOnlyList<Warning> Shown => m_shown;

    /// <summary>For this frame only.</summary>
    public void Mark(Track.Lane lane, LightweightTransform source, float seconds) => m_marked.Add(new Warning(lane, source, seconds));

    protected override void LateStep()
    {
        (m_shown, m_marked) = (m_marked, m_shown);
        m_marked.Clear();
        if (m_shown.Count == 0)
            return;

        m_vertices.Clear();
        m_triangles.Clear();
        foreach (Warning warning in m_shown)
            Shape(warning.Source, m_strength.At(warning.Seconds));
        m_mesh.Set(CollectionsMarshal.AsSpan(m_vertices), CollectionsMarshal.AsSpan(m_triangles));
        Draw.Mesh(m_mesh, m_material, Matrix4x4.Identity);
    }

    static Vector4 Light(Colour colour, float strength) => (Vector4)(colour * colour) with { W = colour.A * strength };

    // A boss's road is straight.
    void Shape(LightweightTransform source, float strength)
    {
        Vector3 start = source.Location + source.Up * AboveRoad;
        Vector3 along = source.Forwards;
        Vector3 halfLane = source.Right * (Track.LaneWidth / 2);
        float toRunner = Math.Max(0, Vector3.Dot(Kestro.Transform!.Position - start, along));
        Vector3 atRunner = start + along * toRunner;
        Vector4 band = Light(m_bandColour, strength);
        AddBand(start - along * ArrowSpacing, start, halfLane, band with { W = 0 }, band);
        AddBand(start, atRunner, halfLane, band, band);
        AddBand(atRunner, atRunner + along * BeyondRunner, halfLane, band, band with { W = 0 });

        // Counted from the runner, so that they flow evenly whatever the weapon does.
        float flow = (float)(Time.Now * ArrowSpeed % ArrowSpacing);
        for (float at = ArrowSpacing + flow; at > -toRunner; at -= ArrowSpacing)
        {
            Vector3 tip = atRunner + along * at;
            Vector4 light = Light(m_arrowColour, strength * Utils.MapValue(at, 0, 2 * ArrowSpacing, 1, 0));
            AddBand(tip, tip - along * ArrowThickness - halfLane * .7f, along * (ArrowThickness / 2), light, light);
            AddBand(tip, tip - along * ArrowThickness + halfLane * .7f, along * (ArrowThickness / 2), light, light);
        }
    }

    void AddBand(Vector3 from, Vector3 to, Vector3 halfWidth, Vector4 fromLight, Vector4 toLight)
    {
        int first = m_vertices.Count;
        m_vertices.Add(new Vertex { Position = from - halfWidth, Uv = new(0, 0), Colour = fromLight });
        m_vertices.Add(new Vertex { Position = from + halfWidth, Uv = new(0, 1), Colour = fromLight });
        m_vertices.Add(new Vertex { Position = to - halfWidth, Uv = new(1, 0), Colour = toLight });
        m_vertices.Add(new Vertex { Position = to + halfWidth, Uv = new(1, 1), Colour = toLight });
        m_triangles.AddRange(first, first + 2, first + 3, first, first + 3, first + 1);
    }
}
