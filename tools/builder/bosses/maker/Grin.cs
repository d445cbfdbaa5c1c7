using System.Numerics;

namespace Farlane.Characters;

/// <summary>
/// The gap between two rows of teeth, its corners drawn up. Cut it out of a hollow head with a light inside; below it,
/// <see cref="Below"/> is what belongs to the jaw.
/// </summary>
public sealed class Grin(Vector3 middle, float wide, float open, float curl, int teeth) : Shape
{
    public override Box Bounds => Box.Around(middle, new(wide * 1.2f, wide, wide * 2));

    public override float At(Vector3 p) => MathF.Max(MathF.Abs(p.Y - Line(p)) - Gap(p), middle.Z - p.Z) * .6f;

    public Shape Below => new Jaw(this);

    float Gap(Vector3 p)
    {
        float x = (p.X - middle.X) / wide;
        return open * (1 - x * x) - .002f;
    }

    float Line(Vector3 p)
    {
        float x = (p.X - middle.X) / wide, tooth = x * teeth - MathF.Floor(x * teeth);
        float saw = MathF.Abs(x) < 1 && p.Z > middle.Z ? (MathF.Abs(tooth - .5f) - .25f) * 2 : 0;
        return middle.Y + curl * x * x + saw * open * 1.5f * Math.Clamp((1 - MathF.Abs(x)) * 4, 0, 1);
    }

    sealed class Jaw(Grin grin) : Shape
    {
        public override Box Bounds => new(new(-9), new(9));

        public override float At(Vector3 p) => (p.Y - grin.Line(p)) * .6f;
    }
}
