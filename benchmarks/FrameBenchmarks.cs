/*
 * Times Loop.Step over 10,000 objects with one component each, a message to a single object, and
 * Loop.Reset. Each setup names its targets and starts the loop before it makes objects, so a
 * benchmark meets only the objects made for it.
 */
namespace Farlane.Benchmarks;

/// <summary>What the engine's core costs: frames, messages and the reset between two games.</summary>
public class FrameBenchmarks
{
    const int Crowd = 10_000;

    SceneObject m_receiver = null!;

    [GlobalSetup(Target = nameof(FrameOfIdleComponents))]
    public void MakeIdlers() => Make<Idler>(Crowd);

    [Benchmark]
    public void FrameOfIdleComponents() => Loop.Step();

    [GlobalSetup(Target = nameof(FrameOfSteppingComponents))]
    public void MakeSteppers() => Make<Stepper>(Crowd);

    [Benchmark]
    public void FrameOfSteppingComponents() => Loop.Step();

    [GlobalSetup(Targets = [nameof(Message), nameof(Reset)])]
    public void MakeReceiver()
    {
        Loop.Start(FarlaneGame.Setup());
        m_receiver = new SceneObject("Receiver");
        // The message meets six components, of which only the Stepper, added last, has a Hear
        // method.
        for (int i = 0; i < 5; i++)
            m_receiver.Add<Idler>();
        m_receiver.Add<Stepper>();
    }

    [Benchmark]
    public void Message() => m_receiver.Send("Hear", 1);

    [Benchmark]
    public void Reset() => Loop.Reset();

    static void Make<T>(int count) where T : Component, new()
    {
        Loop.Start(FarlaneGame.Setup());
        for (int i = 0; i < count; i++)
            new SceneObject("One").Add<T>();
    }

    /// <summary>
    /// Overrides nothing, so the stepping frame costs more by what 10,000 Step calls add.
    /// </summary>
    sealed class Idler : Component;

    sealed class Stepper : Component
    {
        int m_steps;

        protected override void Step() => m_steps++;

        void Hear(int steps) => m_steps += steps;
    }
}
