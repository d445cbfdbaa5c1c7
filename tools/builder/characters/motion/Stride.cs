namespace Farlane.Characters;

/// <summary>A running foot: on the ground it goes back exactly as fast as the road, then it kicks up and comes round.</summary>
/// <param name="Reach">How far it goes back on the ground.</param>
/// <param name="Kick">Height of the heel behind.</param>
/// <param name="Step">Height of the step in front.</param>
/// <param name="Shift">How far ahead of the hips all this happens.</param>
sealed record Stride(float Reach, float Kick, float Step, float Shift)
{
    public static Stride Parse(string[] words)
        => new(ClipText.Number(words[0]), ClipText.Number(words[1]), ClipText.Number(words[2]), ClipText.Number(words[3]));

    /// <param name="what">The string of the leg: "y", "z" or "pitch".</param>
    /// <param name="t">Goes up by 1 with each stride and is whole where the foot touches down.</param>
    /// <param name="road">How far the road comes along in one stride.</param>
    public float At(string what, float t, float road)
    {
        t -= MathF.Floor(t);
        float contact = Reach / road, half = Reach / 2;
        if (t < contact)
            return what switch
            {
                "z" => Shift + half - t / contact * Reach,
                "pitch" => -14 + 46 * t / contact,
                _ => 0,
            };
        float u = (t - contact) / (1 - contact);
        return what switch
        {
            "z" => Shift + Through(u, -half, -half - .15f, -half * .55f, half * .75f, half + .13f, half),
            "y" => Through(u, 0, Kick * .62f, Kick, Step, Step * .55f, 0),
            "pitch" => Through(u, 32, 78, 62, 8, -22, -14),
            _ => 0,
        };
    }

    /// <summary>A soft curve through evenly spaced values.</summary>
    static float Through(float u, params ReadOnlySpan<float> value)
    {
        float at = u * (value.Length - 1);
        int i = Math.Min((int)at, value.Length - 2);
        float t = at - i;
        float a = value[Math.Max(i - 1, 0)], b = value[i], c = value[i + 1], d = value[Math.Min(i + 2, value.Length - 1)];
        return .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }
}
