namespace Farlane.Game;

/// <summary>Rolls an effect back towards level when the road has tilted it.</summary>
public sealed class DashParticleTwizzler : Component
{
    const float DegreesPerSecond = 200;

    protected override void Step()
    {
        Quaternion roll = Maths.Around(Vector3.UnitZ, -DegreesPerSecond * Transform.Right.Y * Time.Delta);
        Transform.LocalRotation = Quaternion.Normalize(Transform.LocalRotation * roll);
    }
}
