/*
 * Turns linear progress into curved progress; the curves start at 0 and end at 1, though the back
 * and elastic ones leave that range on the way. The sinusoidal, expo and elastic ones hold t
 * within 0 and 1 themselves. For the cubic, back and bounce ones the caller has to do so, as their
 * formulas run on outside it.
 */
namespace Farlane.Game;

/// <summary>Ways from 0 to 1.</summary>
public static class EaseUtilities
{
    const float Overshoot = 1.70158f, Bounce = 7.5625f;

    public static float InOutSinusoidal(float t) => (1 - MathF.Cos(MathF.PI * Math.Clamp(t, 0, 1))) / 2;

    public static float InOutCubic(float t)
    {
        float u = 2 * t;
        return u < 1 ? u * u * u / 2 : (MathF.Pow(u - 2, 3) + 2) / 2;
    }

    public static float InOutExpo(float t)
    {
        if (t is <= 0 or >= 1)
            return Math.Clamp(t, 0, 1);
        // Falls off with the distance from the middle: t = .25 gives 2^-5 / 2 = 1/64, and t = .75
        // gives 63/64. At t = 0 it would give 1/2048, hence the exact ends above.
        float half = MathF.Pow(2, -10 * Math.Abs(2 * t - 1)) / 2;
        return t < .5f ? half : 1 - half;
    }

    /// <summary>
    /// Backs away before it sets off: t = .5 gives about -.088.
    /// </summary>
    public static float InBack(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    public static float OutBack(float t) => 1 - InBack(1 - t);

    public static float OutElastic(float t)
        => t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : MathF.Pow(2, -10 * t) * MathF.Sin((t - .075f) * MathF.Tau / .3f) + 1;

    public static float InOutElastic(float t)
    {
        if (t is <= 0 or >= 1)
            return Math.Clamp(t, 0, 1);
        float u = 2 * t - 1;
        // At u = 0 the sine is -1 and the swing -.5, so both branches below meet at .5.
        float swing = .5f * MathF.Pow(2, -10 * Math.Abs(u)) * MathF.Sin((u - .1125f) * MathF.Tau / .45f);
        return u < 0 ? -swing : swing + 1;
    }

    /// <summary>
    /// Four parabolas of the same width factor, with their lowest points at 0, .75, .9375 and
    /// .984375; neighbours meet at 1.
    /// </summary>
    public static float OutBounce(float t) => t switch
    {
        < .36363637f => Arc(t, 0),
        < .72727275f => Arc(t - .54545456f, .75f),
        < .90909094f => Arc(t - .8181818f, .9375f),
        _ => Arc(t - .95454544f, .984375f),
    };

    /// <summary>
    /// The first half is OutBounce run backwards and upside down, squeezed into 0 to .5; the second
    /// runs it forwards from .5 to 1.
    /// </summary>
    public static float InOutBounce(float t) => t < .5f ? (1 - OutBounce(1 - 2 * t)) / 2 : OutBounce(2 * t - 1) / 2 + .5f;

    static float Arc(float fromLowest, float lowest) => Bounce * fromLowest * fromLowest + lowest;
}
