/*
 * Holds the settings of one layer, which Emitter reads when it bears and draws particles. The
 * constructor takes the kind, then Read takes the rest of the line and may be called again for
 * lines that go on with the same layer. Bursts add up, while other words replace what was set
 * before. Changed makes the altered copy that a variant of an effect needs.
 */
namespace Farlane.Engine;

/// <summary>One kind of particle in an effect, as its recipe tells it. The file effects/words.txt explains the words.</summary>
sealed class EffectLayer
{
    public enum Birthplace { Point, Ball, Dome, Ring, Hoop, Disc, Box, Cone }

    /// <summary>
    /// Plain when the layer has a solid or a cutout; Emitter.Draw asks for those two first.
    /// </summary>
    public ParticlePicture Picture { get; private set; }
    public ParticleSolid? Solid { get; private set; }
    public ParticleCutout? Cutout { get; private set; }
    public string Name { get; private set; } = "";

    /// <summary>
    /// At is a moment of the effect, compared with the from and to of Emitter.Emit.
    /// </summary>
    public List<(float At, int Count)> Bursts { get; private set; } = [];
    public float Rate { get; private set; }
    public float PerUnit { get; private set; }
    /// <summary>
    /// Limits Rate and PerUnit but not Bursts. By default it has no end.
    /// </summary>
    public Between During { get; private set; } = new(0, float.MaxValue);

    public Birthplace From { get; private set; }
    /// <summary>
    /// What the numbers mean depends on From: X is the radius for ball, dome, ring, hoop and disc,
    /// but the half angle in degrees for a cone, whose Y scales the start offset. A box takes three
    /// whole edge lengths.
    /// </summary>
    public Vector3 Spread { get; private set; }
    public Vector3 Middle { get; private set; }
    public Between Speed { get; private set; }
    public Vector3 Push { get; private set; }

    public Between Life { get; private set; } = new(.5f, .5f);
    public Between Size { get; private set; } = new(.2f, .2f);
    /// <summary>
    /// In whole turns, as is Spin: Emitter.Bear multiplies both by Tau, so .25 is a quarter turn.
    /// </summary>
    public Between Turn { get; private set; }
    public Between Spin { get; private set; }
    public OverLife Grow { get; private set; } = new(1);
    public OverLife Fade { get; private set; } = new(1);
    /// <summary>
    /// The share of the swarm's speed that a particle goes along with: at 0 it stays behind, at 1
    /// it keeps up.
    /// </summary>
    public OverLife Carry { get; private set; } = new(0);
    public Vector3[] Colours { get; private set; } = [Vector3.One];

    /// <summary>Each particle takes one of the colours for good, instead of going through all of them.</summary>
    public bool IsMixed { get; private set; }

    public float Fall { get; private set; }
    /// <summary>
    /// Below 0 means no bounce; 0 already counts as meeting the floor in NeedsFloor.
    /// </summary>
    public float Bounce { get; private set; } = -1;

    /// <summary>Over as soon as it touches the floor, like rain.</summary>
    public bool Lands { get; private set; }

    public float Drag { get; private set; }
    public float Wander { get; private set; }
    public float WanderScale { get; private set; } = 1;
    public Vector3 Orbit { get; private set; }

    public float Stretch { get; private set; }
    public float Tall { get; private set; } = 1;
    /// <summary>
    /// Kept apart from Stretch, so that "stretch 0" still turns the picture along its way without
    /// lengthening it.
    /// </summary>
    public bool IsStretched { get; private set; }
    public bool IsFlat { get; private set; }

    /// <summary>How far towards the eye it is brought, without looking larger.</summary>
    public float Front { get; private set; }

    /// <summary>0 adds light, 1 covers like paint.</summary>
    public float Cover { get; private set; } = 1;

    /// <summary>Takes the light of the hour, as dust does; signals keep their colour.</summary>
    public bool IsLit { get; private set; }

    public float TailSeconds { get; private set; }
    public float TailWidth { get; private set; }
    public bool IsTailHeld { get; private set; }

    public string? Sheds { get; private set; }
    public float ShedRate { get; private set; }
    public string? Ends { get; private set; }
    public int EndCount { get; private set; }

    public bool NeedsFloor => IsLit || Lands || Bounce >= 0;

    /// <summary>
    /// Enum.TryParse also accepts numbers such as "3", hence the test for a lower-case letter. It
    /// fails on an empty word, so word[0] is not reached then.
    /// </summary>
    public static bool IsKind(string word) => ParticleSolid.Named(word) is not null || ParticleCutout.Named(word) is not null
        || (Enum.TryParse(word, true, out ParticlePicture _) && char.IsLower(word[0]));

    /// <summary>
    /// Expects a word that IsKind accepts; Enum.Parse throws an ArgumentException, without file or
    /// line, for an unknown one.
    /// </summary>
    public EffectLayer(string kind)
    {
        Solid = ParticleSolid.Named(kind);
        Cutout = ParticleCutout.Named(kind);
        Picture = Solid is null && Cutout is null ? Enum.Parse<ParticlePicture>(kind, ignoreCase: true) : ParticlePicture.Plain;
    }

    public void Read(EffectWords words)
    {
        while (!words.IsAtEnd)
        {
            string word = words.Next();
            switch (word)
            {
                case "called": Name = words.Next(); break;
                case "burst":
                    int count = (int)words.Number();
                    // "burst 12 at .5" adds (.5, 12); without "at" the burst comes at 0. The count
                    // is read beforehand because it stands first in the line.
                    Bursts.Add((words.Takes("at") ? words.Number() : 0, count));
                    break;
                case "rate": Rate = words.Number(); break;
                case "perunit": PerUnit = words.Number(); break;
                case "during": During = words.Between(); break;
                case "from": ReadBirthplace(words); break;
                case "off": Middle = words.Vector(); break;
                case "speed": Speed = words.Between(); break;
                case "push": Push = words.Vector(); break;
                case "life": Life = words.Between(); break;
                case "size": Size = words.Between(); break;
                case "tall": Tall = words.Number(); break;
                case "turn": Turn = words.Between(); break;
                case "spin": Spin = words.Between(); break;
                case "grow": Grow = words.OverLife(); break;
                case "fade": Fade = words.OverLife(); break;
                case "carry": Carry = words.OverLife(); break;
                // "colour" and "either" fill the same list, so the later one wins and also decides
                // whether particles keep one colour.
                case "colour": (Colours, IsMixed) = (words.Colours(), false); break;
                case "either": (Colours, IsMixed) = (words.Colours(), true); break;
                case "fall": Fall = words.Number(); break;
                case "bounce": Bounce = words.Number(); break;
                case "lands": Lands = true; break;
                case "drag": Drag = words.Number(); break;
                case "wander": (Wander, WanderScale) = (words.Number(), words.Number(1)); break;
                // Turned into radians here already, unlike Turn and Spin.
                case "orbit": Orbit = words.Vector() * MathF.Tau; break;
                case "stretch": (Stretch, IsStretched) = (words.Number(), true); break;
                case "flat": IsFlat = true; break;
                case "front": Front = words.Number(); break;
                // "light" and "glow" both set Cover, and the last one counts. A bare "glow" gives
                // .45.
                case "light": Cover = 0; break;
                case "glow": Cover = words.Number(.45f); break;
                case "lit": IsLit = true; break;
                // The tuple is evaluated from left to right, which fixes the order in the line:
                // seconds, width if given, then "held".
                case "tail": (TailSeconds, TailWidth, IsTailHeld) = (words.Number(), words.Number(1), words.Takes("held")); break;
                case "sheds": (Sheds, ShedRate) = (words.Next(), words.Number()); break;
                case "ends": (Ends, EndCount) = (words.Next(), (int)words.Number()); break;
                default: throw words.Wrong($"'{word}' is not a word of layers");
            }
        }
    }

    /// <summary>The same layer for an effect that is told as a variant of another.</summary>
    public EffectLayer Changed(float more, float larger, IReadOnlyDictionary<Vector3, Vector3> swaps)
    {
        // The clone still shares its lists with the model. Bursts needs a new one, as Read adds to
        // it in place; Colours is only ever replaced whole.
        var copy = (EffectLayer)MemberwiseClone();
        // A single particle stays single. Otherwise the count is rounded up: 5 times 1.5 gives 8,
        // and 5 times .1 still gives 1.
        copy.Bursts = [.. Bursts.Select(burst => (burst.At, burst.Count == 1 ? 1 : (int)MathF.Ceiling(burst.Count * more)))];
        copy.Rate = Rate * more;
        copy.Size = Size * larger;
        // Speed grows with the root: four times the size flies twice as fast. Under a constant
        // pull the height of a throw goes with the square of its speed, so it grows fourfold too.
        copy.Speed = Speed * MathF.Sqrt(larger);
        // Compares exactly, which works because both sides come from the same palette. Colours
        // without a swap stay.
        copy.Colours = [.. Colours.Select(colour => swaps.GetValueOrDefault(colour, colour))];
        return copy;
    }

    void ReadBirthplace(EffectWords words)
    {
        if (!Enum.TryParse(words.Next(), true, out Birthplace place))
            throw words.Wrong("nothing starts there");
        From = place;
        // Numbers throws when none follows, so sizes[0] exists. Missing ones become 0: "from ball
        // .5" gives (.5, 0, 0).
        float[] sizes = words.Numbers();
        Spread = new(sizes[0], sizes.ElementAtOrDefault(1), sizes.ElementAtOrDefault(2));
    }
}
