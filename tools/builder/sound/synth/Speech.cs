using System.Text.RegularExpressions;

namespace Farlane.Synth;

/// <summary>What a mouth does over time to say some letters. Consonants last as long as their kind does, vowels share the rest.</summary>
public sealed partial class Speech
{
    /// <summary>Seconds in which a vowel's resonances come from the letter before, and as many on the way to the next.</summary>
    const float Glide = 0.025f;

    /// <summary>However short a call is, its vowels have this share of it.</summary>
    const float LeastVowels = 0.4f;

    static readonly float[] s_lips = [250, 700, 2100], s_teeth = [250, 1750, 2750], s_palate = [250, 2000, 2300], s_flap = [400, 1300, 1900];

    static readonly Dictionary<char, Moment[]> s_letters = new()
    {
        ['a'] = [Moment.Vowel([800, 1250, 2700])],
        ['e'] = [Moment.Vowel([480, 1950, 2650])],
        ['i'] = [Moment.Vowel([310, 2350, 3100])],
        ['o'] = [Moment.Vowel([480, 850, 2500])],
        ['u'] = [Moment.Vowel([340, 720, 2300])],

        ['h'] = [new(0.035f) { Breath = 0.5f }],
        ['p'] = [new(0.03f, s_lips), new(0.009f, s_lips) { Hiss = 0.4f, Hertz = 1000 }, new(0.016f) { Breath = 0.4f }],
        ['t'] = [new(0.03f, s_teeth), new(0.012f, s_teeth) { Hiss = 0.3f, Hertz = 4200 }, new(0.014f) { Breath = 0.3f }],
        ['k'] = [new(0.03f, s_palate), new(0.016f, s_palate) { Hiss = 0.4f, Hertz = 2000 }, new(0.018f) { Breath = 0.4f }],
        ['b'] = [new(0.035f, s_lips) { Voice = 0.1f }, new(0.006f, s_lips) { Voice = 0.3f, Hiss = 0.3f, Hertz = 900 }],
        ['d'] = [new(0.03f, s_teeth) { Voice = 0.1f }, new(0.008f, s_teeth) { Voice = 0.3f, Hiss = 0.25f, Hertz = 3600 }],
        ['g'] = [new(0.035f, s_palate) { Voice = 0.1f }, new(0.012f, s_palate) { Voice = 0.3f, Hiss = 0.3f, Hertz = 1700 }],
        ['s'] = [new(0.07f, s_teeth) { Hiss = 0.2f, Hertz = 5500 }],
        ['x'] = [new(0.06f, s_palate) { Voice = 0.1f, Hiss = 0.3f, Hertz = 1400 }],
        ['m'] = [new(0.06f, [250, 900, 2100]) { Voice = 0.3f }],
        ['n'] = [new(0.05f, [250, 1500, 2500]) { Voice = 0.3f }],
        ['l'] = [new(0.045f, [360, 1100, 2800]) { Voice = 0.45f }],
        ['r'] = [new(0.014f, s_flap) { Voice = 0.15f }, new(0.024f, s_flap) { Voice = 0.7f }, new(0.014f, s_flap) { Voice = 0.15f }],
        ['w'] = [new(0.045f, [290, 620, 2200]) { Voice = 0.45f }],
        ['y'] = [new(0.045f, [260, 2300, 3100]) { Voice = 0.4f }],
    };

    readonly List<(float End, Moment Moment)> m_moments = [];
    readonly List<(float At, float[] Resonances)> m_path = [];
    float m_end;

    /// <param name="letters">"hup" says one after the other; "a>u" slides all the way.</param>
    public Speech(string letters, float seconds)
    {
        // A mouth that is closed before anything is heard would only be late.
        Moment[] moments = [.. Sounds().Matches(letters).SelectMany(sound => Movements(sound.Value)).SkipWhile(moment => moment.IsClosed)];
        float consonants = moments.Sum(moment => moment.Seconds);
        int vowels = moments.Count(moment => moment.IsVowel);
        float pace = Math.Min(1, seconds * (vowels > 0 ? 1 - LeastVowels : 1) / Math.Max(consonants, 0.001f));
        float rest = (seconds - consonants * pace) / Math.Max(vowels, 1);
        foreach (Moment moment in moments)
            Add(moment, moment.IsVowel ? rest : moment.Seconds * pace);
    }

    public static string Alphabet => string.Concat(s_letters.Keys);

    /// <summary>A mere h has no sound of its own.</summary>
    public static bool CanSay(string letters)
        => letters.Trim('h').Length > 0 && Sounds().Replace(letters, "").Length == 0 && letters.All(letter => letter == '>' || s_letters.ContainsKey(letter));

    public Moment At(float seconds)
    {
        int now = 0;
        while (now < m_moments.Count - 1 && seconds >= m_moments[now].End)
            now++;
        return m_moments[now].Moment;
    }

    /// <summary>The three resonances of the mouth, in hertz, for a grown person.</summary>
    public void Shape(float seconds, Span<float> resonances)
    {
        int next = 0;
        while (next < m_path.Count - 1 && seconds >= m_path[next].At)
            next++;
        (float start, float[] from) = m_path[Math.Max(next - 1, 0)];
        (float end, float[] to) = m_path[next];
        float way = end > start ? Math.Clamp((seconds - start) / (end - start), 0, 1) : 1;
        for (int i = 0; i < resonances.Length; i++)
            resonances[i] = from[i] + (to[i] - from[i]) * way;
    }

    static Moment[] Movements(string sound)
        => sound.Length == 1 ? s_letters[sound[0]] : [Moment.Vowel([.. sound.Split('>').SelectMany(vowel => s_letters[vowel[0]][0].Resonances)])];

    void Add(Moment moment, float seconds)
    {
        float glide = moment.IsVowel ? Math.Min(Glide, seconds / 3) : 0, steady = seconds - 2 * glide;
        int last = moment.Resonances.Length - 1;
        for (int i = 0; i <= last; i++)
            m_path.Add((m_end + glide + steady * i / Math.Max(last, 1), moment.Resonances[i]));
        if (last == 0)
            m_path.Add((m_end + glide + steady, moment.Resonances[0]));
        m_end += seconds;
        m_moments.Add((m_end, moment));
    }

    [GeneratedRegex("[aeiou](>[aeiou])*|[^aeiou>]")]
    private static partial Regex Sounds();
}
