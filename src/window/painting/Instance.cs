using System.Runtime.InteropServices;
using Farlane.Engine;

namespace Farlane.Window;

/// <summary>One copy of a mesh as the shaders take it: the three rows of its matrix, and its tint as light.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, Vector4 Tint)
{
    internal static Instance Of(in Matrix4x4 place, Colour tint)
    {
        Matrix4x4 rows = Matrix4x4.Transpose(place);
        return new Instance(rows.X, rows.Y, rows.Z, (Vector4)(tint * tint) with { W = tint.A });
    }
}
