namespace Farlane.Synth;

/// <summary>How much voice, breath and hiss leaves a mouth for a while, and its resonances, one after the other.</summary>
/// <param name="Seconds">None: as long as there is time.</param>
public sealed record Moment(float Seconds, params float[][] Resonances)
{
    public float Voice { get; init; }
    public float Breath { get; init; }
    public float Hiss { get; init; }

    /// <summary>Where the hiss lies.</summary>
    public float Hertz { get; init; } = 3000;

    public bool IsVowel => Seconds == 0;

    /// <summary>Next to nothing comes out.</summary>
    public bool IsClosed => Voice + Breath + Hiss <= 0.1f;

    public static Moment Vowel(params float[][] resonances) => new(0, resonances) { Voice = 1 };
}
