using System.Numerics;

namespace Farlane.Builder;

/// <summary>A corner of a mesh, laid out as the engine keeps it. The colour is linear light; its w is glow.</summary>
public readonly record struct Corner(Vector3 Position, float Sway, Vector3 Normal, Vector2 Uv, Vector4 Colour);
