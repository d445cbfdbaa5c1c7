namespace Farlane.Playtest;

/// <summary>Texts without a rim whose letters are hardly lighter or darker than what they stand on.</summary>
static class ContrastFlaws
{
    /// <summary>Of the lighter to the darker of the two, as eyes weigh them.</summary>
    const float LeastContrast = 4.5f;

    /// <summary>Where the pages let more of the world through, it may be anything.</summary>
    const float MostOfTheWorld = .3f;

    public static IEnumerable<(Ink Text, string Flaw)> Find(Screenful screen)
    {
        // A card that grows is still the ground of the letters in its middle, which hardly move.
        List<Ink> ink = screen.Ink;
        foreach ((int index, Ink text) in ink.Index())
        {
            // What fades in or out is pale for a moment.
            if (text is not { Graphic: Text { Rim.A: 0 }, Tint.A: 1 } || !screen.Rests(text.Graphic))
                continue;
            float[] contrasts = [.. text.Samples().Select(pixel => ContrastWith(text.Tint, ink, index, pixel)).OfType<float>().Order()];
            if (contrasts.Length > 0 && contrasts[contrasts.Length / 2] < LeastContrast)
                yield return (text, $"stands out by only {contrasts[contrasts.Length / 2]:0.0} to 1");
        }
    }

    static float? ContrastWith(Colour letter, List<Ink> ink, int index, Vector2 pixel)
    {
        Vector3 ground = default;
        float open = 1;
        while (--index >= 0 && open > .01f)
        {
            Colour layer = ink[index].ColourAt(pixel);
            ground += new Vector3(layer.R, layer.G, layer.B) * layer.A * open;
            open *= 1 - layer.A;
        }
        if (open > MostOfTheWorld)
            return null;
        float a = Luminance(new Vector3(letter.R, letter.G, letter.B)), b = Luminance(ground / (1 - open));
        return (Math.Max(a, b) + .05f) / (Math.Min(a, b) + .05f);
    }

    static float Luminance(Vector3 colour) => Vector3.Dot(new Vector3(Linear(colour.X), Linear(colour.Y), Linear(colour.Z)), new Vector3(.2126f, .7152f, .0722f));

    static float Linear(float share) => share <= .04045f ? share / 12.92f : MathF.Pow((share + .055f) / 1.055f, 2.4f);
}
