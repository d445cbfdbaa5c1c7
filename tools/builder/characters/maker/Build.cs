namespace Farlane.Characters;

/// <summary>Proportions in metres. Legs are the same on everybody; all else may differ.</summary>
public sealed record Build
{
    public float Torso { get; init; } = .32f;
    public float Chest { get; init; } = .13f;
    public float Belly { get; init; } = .125f;
    public float Hips { get; init; } = .13f;
    public float Stance { get; init; } = .085f;
    public float Arm { get; init; } = .044f;
    public float Reach { get; init; } = 1;
    public float Leg { get; init; } = .059f;
    public float Neck { get; init; } = .005f;
    public float Head { get; init; } = .295f;
    public float Hand { get; init; } = 1.22f;
    public float Foot { get; init; } = 1.24f;

    static readonly Dictionary<string, Build> s_kinds = new()
    {
        ["middling"] = new(),
        ["lean"] = new() { Torso = .33f, Chest = .125f, Belly = .108f, Hips = .12f, Arm = .04f, Leg = .055f },
        ["tall"] = new() { Torso = .43f, Chest = .135f, Belly = .11f, Hips = .125f, Reach = 1.15f, Neck = .03f, Head = .262f },
        ["round"] = new() { Torso = .35f, Chest = .165f, Belly = .23f, Hips = .195f, Stance = .1f, Arm = .05f, Leg = .07f },
        ["stocky"] = new()
        {
            Torso = .36f,
            Chest = .2f,
            Belly = .185f,
            Hips = .17f,
            Stance = .1f,
            Arm = .062f,
            Reach = 1.1f,
            Leg = .074f,
            Head = .295f,
            Hand = 1.35f,
            Foot = 1.3f,
        },
        ["huge"] = new()
        {
            Torso = .48f,
            Chest = .29f,
            Belly = .25f,
            Hips = .2f,
            Stance = .125f,
            Arm = .088f,
            Reach = 1.4f,
            Leg = .09f,
            Head = .3f,
            Hand = 1.75f,
            Foot = 1.45f,
        },
        ["tiny"] = new()
        {
            Torso = .21f,
            Chest = .115f,
            Belly = .13f,
            Hips = .125f,
            Arm = .04f,
            Reach = .86f,
            Leg = .056f,
            Neck = 0,
            Head = .325f,
            Hand = 1.15f,
            Foot = 1.25f,
        },
        ["pear"] = new() { Torso = .33f, Chest = .12f, Belly = .155f, Hips = .185f, Stance = .09f, Arm = .041f, Leg = .064f },
    };

    public static Build From(Line? line)
    {
        if (line == null)
            return new();
        var kind = s_kinds.TryGetValue(line.Style, out var known) ? known : throw line.Wrong($"no build '{line.Style}'");
        return kind with
        {
            Torso = kind.Torso * line.Number("torso"),
            Chest = kind.Chest * line.Number("chest"),
            Belly = kind.Belly * line.Number("belly"),
            Hips = kind.Hips * line.Number("hips"),
            Arm = kind.Arm * line.Number("arm"),
            Reach = kind.Reach * line.Number("reach"),
            Leg = kind.Leg * line.Number("leg"),
            Neck = kind.Neck + line.Number("neck", 0),
            Head = kind.Head * line.Number("head"),
            Hand = kind.Hand * line.Number("hand"),
            Foot = kind.Foot * line.Number("foot"),
        };
    }
}
