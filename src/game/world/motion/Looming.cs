namespace Farlane.Game;

/// <summary>
/// Shows a small danger larger than life while it is far away, so that it is read in time, and at its true size when the runner
/// gets there. It belongs on a model without colliders.
/// </summary>
public sealed class Looming : Component
{
    const float TrueSizeWithin = 10, LargestFrom = 55;

    [Authored] float m_farSize = 1.7f;

    Vector3 m_trueScale;

    protected override void Wake() => m_trueScale = Transform.LocalScale;

    protected override void LateStep()
    {
        if (Camera.Main is not { } camera)
            return;
        float away = Vector3.Distance(camera.Transform.Position, Transform.Position);
        float share = Math.Clamp((away - TrueSizeWithin) / (LargestFrom - TrueSizeWithin), 0, 1);
        Vector3 scale = m_trueScale * float.Lerp(1, m_farSize, share);
        if (scale != Transform.LocalScale)
            Transform.LocalScale = scale;
    }
}
