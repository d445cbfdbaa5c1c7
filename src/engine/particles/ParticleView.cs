namespace Farlane.Engine;

/// <summary>Who looks, so that particles can face him.</summary>
readonly record struct ParticleView(Vector3 Eye, Vector3 Right, Vector3 Up, Vector3 Speed)
{
    /// <summary>Particles nearer than this fade, so that nothing slaps the camera.</summary>
    const float Near = 2.6f;

    /// <summary>Straight on, from far away.</summary>
    public static ParticleView OfPage => new(new Vector3(0, 0, -1e5f), Vector3.UnitX, Vector3.UnitY, Vector3.Zero);

    public float StrengthAt(float distance) => Math.Clamp(distance / (Near / 2) - 1, 0, 1);
}
