using System.Numerics;

namespace Farlane.Characters;

/// <summary>Where a stiff piece has moved from its rest.</summary>
public readonly record struct Shift(Vector3 Move, Quaternion Turn, Vector3 Size);
