namespace Farlane.Game;

/// <summary>Turns about the axis that stands on the screen; positive degrees go against the clock.</summary>
static class Turning
{
    internal static Quaternion OnScreen(float degrees) => Maths.Around(Vector3.UnitZ, degrees);

    internal static void Spin(this Transform target, float degrees) => target.LocalRotation = Quaternion.Normalize(target.LocalRotation * OnScreen(degrees));
}
