namespace Farlane.Engine;

/// <summary>Vietnamese keyboards type a tone behind its letter. .NET cannot join the two, since the game runs in the invariant culture.</summary>
static class VietnameseTones
{
    const string Tones = "\u0300\u0301\u0303\u0309\u0323";

    static readonly string[] s_letters =
    [
        "aàáãảạ", "ăằắẵẳặ", "âầấẫẩậ", "eèéẽẻẹ", "êềếễểệ", "iìíĩỉị", "oòóõỏọ", "ôồốỗổộ", "ơờớỡởợ", "uùúũủụ", "ưừứữửự", "yỳýỹỷỵ",
    ];

    /// <summary>The null character where they do not go together.</summary>
    internal static char Join(char letter, char tone)
    {
        char small = char.ToLowerInvariant(letter);
        int at = Tones.IndexOf(tone) + 1;
        if (at == 0 || Array.Find(s_letters, letters => letters[0] == small) is not { } toned)
            return '\0';
        return letter == small ? toned[at] : char.ToUpperInvariant(toned[at]);
    }
}
