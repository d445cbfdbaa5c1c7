namespace Farlane.Game;

/// <summary>A far island travels with the camera, but turns a little as if one passed it.</summary>
public sealed class BackgroundScenics : Component
{
    /// <summary>A longer way in one frame was a cut.</summary>
    const float LongestStep = 20;

    Vector3 m_lastEye;

    protected override void Step()
    {
        if (Camera.Main is not { } camera)
            return;
        Vector3 eye = camera.Transform.Position with { Y = 0 }, way = eye - m_lastEye, towards = Transform.Position with { Y = 0 } - eye;
        m_lastEye = eye;
        if (way.Length() is 0 or > LongestStep || towards == Vector3.Zero)
            return;
        // The sine of the angle between way and island: what lies straight ahead or behind does not turn.
        float aside = Vector3.Cross(Vector3.Normalize(towards), Vector3.Normalize(way)).Y;
        Transform.LocalRotation *= Maths.Around(Vector3.UnitY, MathF.Asin(Math.Clamp(aside, -1, 1)) * way.Length() / towards.Length());
    }
}
