using System.Numerics;
using Farlane.Builder;

namespace Farlane.Characters;

/// <summary>
/// Stiff pieces read from text; vorlask-machine.txt explains the words. Places are those of the finished thing at rest, in the metres
/// of its rider. Left is -x, forward +z. A side is -1 for the left piece of a pair, 1 for the right one, 0 for a single piece.
/// </summary>
public sealed partial class Machine
{
    const float UsualCell = .02f;

    readonly Palette m_palette;
    readonly Figure? m_rider;

    // The piece or pair that shapes are added to, and the last solid of each.
    Piece[] m_open = [];
    Solid[] m_last = [];
    float m_grain = 1;

    public Machine(string file, Palette palette, Figure? rider = null)
    {
        m_palette = palette;
        m_rider = rider;
        ReadFile(file, []);
    }

    /// <summary>Parents come before their children.</summary>
    public List<Piece> Pieces { get; } = [];
    public List<Piece> Clothes { get; } = [];
    public List<Spot> Spots { get; } = [];

    /// <summary>How many times larger than a runner's world everything is shown.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>Where the rider's soles stand, and on what.</summary>
    public Spot? Saddle { get; private set; }

    /// <summary>How much larger the rider is than what he rides.</summary>
    public float RiderSize { get; private set; } = 1;

    static float[] SidesOf(string name) => name.EndsWith('~') ? [-1, 1] : [0];

    static string Named(string name, float side) => name.TrimEnd('~') + (side < 0 ? "L" : side > 0 ? "R" : "");

    static string? WordAfter(string key, string[] words) => words.SkipWhile(word => word != key).ElementAtOrDefault(1);

    Solid Start(Piece piece, Line line, Vector3 colour)
    {
        var solid = new Solid(colour, piece.Bone ?? Bone.Root)
        {
            Gloss = line.Number("gloss", .45f),
            Glow = line.Number("glow", 0),
            Cell = line.Number("cell", m_grain == 1 ? 0 : UsualCell) * m_grain,
        };
        piece.Solids.Add(solid);
        return solid;
    }

    static void Apply(string word, Solid solid, Shape form, float soft, Vector3 colour)
    {
        switch (word)
        {
            case "-": solid.Cut(form, soft); break;
            case "&": solid.Keep(form, soft); break;
            case "paint": solid.Paint(form, colour); break;
            default: solid.Add(form, soft); break;
        }
    }

    /// <param name="swaps">Colours that a recipe further up replaces: "like mine coral amber".</param>
    void ReadFile(string file, Dictionary<string, string> swaps)
    {
        foreach ((int index, string text) in File.ReadLines(file).Index())
        {
            string[] words = [.. text.Split(" # ")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => swaps.GetValueOrDefault(word, word))];
            if (words.Length == 0 || words[0][0] == '#')
                continue;
            try
            {
                if (words[0] == "like")
                    ReadFile($"{Path.GetDirectoryName(file)}/{words[1]}.txt", words[2..].Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]));
                else
                    Read(words[0], words[1..], word => new Line(word, words[1..], m_palette, file, index + 1));
            }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException or FileNotFoundException)
            {
                throw new RecipeError(file, index + 1, $"\"{text.Trim()}\" cannot stand here");
            }
        }
    }

    void Read(string word, string[] rest, Func<string, Line> lineAs)
    {
        Line line = lineAs(word);
        switch (word)
        {
            case "size":
                Size = ClipText.Number(rest[0]);
                break;
            case "grain":
                m_grain = ClipText.Number(rest[0]);
                break;
            case "piece":
                m_open = [.. SidesOf(rest[0]).Select(side => Open(line, rest, side))];
                break;
            case "spot":
                Spots.AddRange(SidesOf(rest[0]).Select(side => ReadSpot(Named(rest[0], side), line, rest, side)));
                break;
            case "rider":
                Saddle = ReadSpot("Rider", line, rest, side: 0);
                RiderSize = line.Number("size");
                break;
            case "+" or "-" or "&":
                AddShape(word, lineAs(rest[0]));
                break;
            case "paint":
                AddShape(word, lineAs(rest[1]));
                break;
            default:
                m_last = [.. m_open.Select(piece => Start(piece, line, line.Colour(0, Vector3.One)))];
                AddShape("+", line);
                break;
        }
    }

    void AddShape(string how, Line shape)
    {
        for (int i = 0; i < m_open.Length; i++)
        {
            float side = m_open.Length == 1 ? 1 : i * 2 - 1;
            float[] mirrors = shape.Has("both") ? [side, -side] : [side];
            for (int copy = 0; copy < shape.Number("around"); copy++)
                foreach (float mirror in mirrors)
                    Apply(how, m_last[i], Form(shape, m_open[i], mirror, copy), shape.Number("soft", 0), shape.Colour(0, Vector3.One));
        }
    }

    Spot ReadSpot(string name, Line line, string[] rest, float side)
    {
        Piece parent = Find(WordAfter("on", rest) ?? "", side, line);
        string? effect = WordAfter("effect", rest)?.Replace("~", side < 0 ? "1" : "2");
        return new Spot(name, parent, Place(line.Numbers("at"), 0, side == 0 ? 1 : side, parent), effect);
    }

    /// <summary>A name that is there already is gone on with.</summary>
    Piece Open(Line line, string[] rest, float side)
    {
        string name = Named(rest[0], side);
        if (Pieces.Find(piece => piece.Name == name) is { } known)
            return known;

        // "on Ear~1" is the left ear for the left piece and the right ear for the right one.
        string? owner = WordAfter("on", rest)?.Replace("~", side < 0 ? "L" : "R");
        Bone? bone = m_rider is not null && Enum.TryParse(owner, out Bone named) ? named : null;
        Piece? parent = bone is null && owner is not null ? Find(owner, side, line) : null;
        float mirror = side == 0 ? 1 : side;
        var piece = new Piece(name, parent, bone, Pivot: default)
        {
            Hangs = line.Number("hangs", 0),
            IsWorn = line.Has("worn"),
            IsCloth = line.Has("cloth"),
            Spin = line.Numbers("spins") is [var speed, var fold] ? (AxisOf(line) * mirror, speed, fold) : default,
        };
        piece = piece with { Pivot = Place(line.Numbers("at"), 0, mirror, piece) };
        (piece.IsWorn ? Clothes : Pieces).Add(piece);
        return piece;
    }

    Piece Find(string name, float side, Line line)
        => Pieces.Find(piece => piece.Name == name || piece.Name == Named(name, side)) ?? throw line.Wrong($"no piece '{name}' so far");
}
