using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// A hoarding that a mast holds out over the kerb, where the trees of an avenue cannot hide it. Its origin lies below the middle of
/// the board, which looks the same from both sides. The game lays the poster onto it.
/// </summary>
public static class Billboard
{
    const float Width = 5.2f, Height = 4.4f, Foot = 6.6f, MastX = 2.85f;

    /// <summary>The mast reaches down to the sea, since not every road has a bank.</summary>
    const float Depth = 12;

    static readonly Colour Blue = "#3F68A6", Brass = "#FFC22E";

    public static Mesh Frame() => Mesh.Join(
        Shapes.Cylinder(0.28f, Depth + Foot + Height + 0.6f, 8).Paint(Blue.Darker(0.2f), Blue).At(MastX, -Depth, 0),
        Shapes.Ball(0.42f, 7).Paint(Brass).Glowing(0.4f).At(MastX, Foot + Height + 0.5f, 0),
        Shapes.Box(Width, Height, 0.4f, 0.14f).Paint(Signal.Ivory.Darker(0.1f), Signal.Ivory).At(0, Foot, 0),
        Beam(Foot - 0.3f),
        Beam(Foot + Height));

    static Mesh Beam(float y) => Shapes.Box(Width + 0.6f, 0.3f, 0.6f, 0.1f).Paint(Blue.Darker(0.2f), Blue).At(0.1f, y, 0);
}
