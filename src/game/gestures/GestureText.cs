namespace Farlane.Game;

/// <summary>Points as the library writes them in logs and reasons.</summary>
static class GestureText
{
    internal static string Of(Vector2 point) => FormattableString.Invariant($"({point.X:0.0}, {point.Y:0.0})");

    internal static string Of(Vector3 point) => FormattableString.Invariant($"({point.X:0.0}, {point.Y:0.0}, {point.Z:0.0})");
}
