/*
 * Times Loop.Step with a camera and one playing ParticleSystem, whose effect is loaded from the
 * installed content.
 */
namespace Farlane.Benchmarks;

/// <summary>A whole frame that steps one looping effect and makes its quads.</summary>
public class EffectBenchmarks
{
    /// <summary>
    /// The setup runs anew for each name, so every effect has its own game and its own result.
    /// </summary>
    [Params("MinePulse", "m_dashParticles", "m_x2PickupParticles", "windsurfing")]
    public string Name { get; set; } = "";

    [GlobalSetup]
    public void Play()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content) }));
        new SceneObject("Lens") { Transform = { Position = new Vector3(0, 4, -7) } }.Add<Camera>();
        ParticleSystem system = new SceneObject("Effect").Add<ParticleSystem>();
        system.Effect = Assets.Load<Effect>(Name);
        system.Play();
    }

    [Benchmark]
    public void Frame() => Loop.Step();
}
