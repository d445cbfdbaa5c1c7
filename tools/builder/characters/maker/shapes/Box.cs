using System.Numerics;

namespace Farlane.Characters;

public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public static readonly Box Empty = new(new(float.MaxValue), new(float.MinValue));

    public static Box Around(Vector3 centre, Vector3 reach) => new(centre - reach, centre + reach);

    public Box With(Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Box Grown(float by) => new(Min - new Vector3(by), Max + new Vector3(by));

    public float DistanceTo(Vector3 p) =>
        Vector3.Max(Vector3.Max(Min - p, p - Max), Vector3.Zero).Length();
}
