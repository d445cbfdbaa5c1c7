using System.Numerics;

namespace Farlane.Characters;

/// <summary>
/// An open mouth, its corners drawn up. Cut it out of a hollow head with a light inside; below it, <see cref="Below"/> is what belongs
/// to the jaw. Teeth are shapes of their own: cut into a thin shell they come out ragged.
/// </summary>
public sealed class Grin(Vector3 middle, float wide, float open, float curl) : Shape
{
    /// <summary>The lips slant, so a height above them is more than the distance from them.</summary>
    const float Slant = .8f;

    public override Box Bounds => Box.Around(middle, new(wide * 1.2f, wide, wide * 2));

    public Shape Below => new Jaw(this);

    public override float At(Vector3 p) => MathF.Max(MathF.Abs(p.Y - Line(p)) - open * (1 - Outwards(p)), middle.Z - p.Z) * Slant;

    /// <summary>0 in the middle, 1 at the corners.</summary>
    float Outwards(Vector3 p) => MathF.Pow((p.X - middle.X) / wide, 2);

    float Line(Vector3 p) => middle.Y + curl * Outwards(p);

    sealed class Jaw(Grin grin) : Shape
    {
        public override Box Bounds => new(new(-9), new(9));

        public override float At(Vector3 p) => (p.Y - grin.Line(p)) * Slant;
    }
}
