using System.Numerics;

namespace Farlane.Characters;

/// <summary>
/// A clip of a boss: the rider's strings, as all characters have them, and those of machine and face, whose names begin with a capital
/// letter. flight.txt explains the words.
/// </summary>
public sealed class BossClip(string[] head) : BodyClip(head)
{
    const int FramesPerSecond = 30;
    const float FlutterPerSecond = 2.2f;

    readonly Dictionary<string, Curve> m_curves = [];

    /// <summary>The moment of another clip from whose pose it comes and to which it returns.</summary>
    (BossClip Clip, float Time)? m_held;

    public List<PropClip.Event> Events { get; } = [];
    public List<Pose> Rider { get; } = [];

    /// <summary>One row a frame, in the order of the machine's pieces.</summary>
    public List<Shift[]> Pieces { get; } = [];

    /// <summary>Later clips build on earlier ones. Those with a small first letter serve only for that, and are left out.</summary>
    public static List<BossClip> ReadAll(IEnumerable<string> files)
    {
        List<BossClip> clips = [];
        foreach (string file in files)
            ClipText.Read(file, words => Follow(words, clips));
        return clips.FindAll(clip => char.IsUpper(clip.Name[0]));
    }

    /// <summary>Makes the frames for one boss.</summary>
    public BossClip Bake(BossFigure boss)
    {
        int frames = Math.Max(2, (int)MathF.Round(Length * FramesPerSecond));
        // What hangs is stepped twice a frame: its springs are too stiff for less.
        int steps = frames * 2;
        float tick = Length / steps;
        var dangle = new Dangle(boss.Skeleton);
        var swing = new Swing(boss.Machine);
        int lead = Loops ? (int)MathF.Ceiling(3 / Length) * steps : (int)(1.5f / tick);
        float waves = MathF.Max(1, MathF.Round(Length * FlutterPerSecond));
        for (int step = -lead; step <= steps; step++)
        {
            float t = (float)(Loops && step < 0 ? (step % steps + steps) % steps : Math.Max(step, 0)) / steps;
            float flutter = Loops ? t * waves : step * tick * FlutterPerSecond;
            Pose pose = new Puppet(boss.Skeleton, name => At(name, t)).Pull(FeetHang);
            Shift[] pieces = [.. boss.Machine.Pieces.Select(piece => At(piece, t))];
            var wind = new Vector3(At("wind.x", t), At("wind.y", t), At("wind.z", t) - Speed);
            dangle.Step(pose, wind, flutter, tick);
            swing.Step(pieces, wind, flutter, tick);
            if (step < 0 || step % 2 != 0)
                continue;
            Rider.Add(pose);
            Pieces.Add(pieces);
        }
        if (Loops)
            Close(boss.Machine);
        return this;
    }

    static void Follow(string[] words, List<BossClip> clips)
    {
        BossClip Other() => clips.FindLast(clip => clip.Name == words[1] && clip != clips[^1]) ?? throw new FormatException($"no clip '{words[1]}' so far");
        switch (words[0])
        {
            case "clip":
                clips.Add(new BossClip(words));
                break;
            case "as" or "mirror":
                clips[^1].Copy(Other(), isMirrored: words[0] == "mirror");
                break;
            case "hold":
                clips[^1].Hold(Other(), ClipText.Number(words[2]));
                break;
            case "cue":
                clips[^1].Events.Add(new(ClipText.Number(words[1]) / clips[^1].Length, words[2], string.Join(' ', words[3..])));
                break;
            default:
                clips[^1].Read(words[0], Curve.Parse(words[1..], clips[^1].Loops));
                break;
        }
    }

    /// <summary>"arms.swing" moves both arms alike, "Launcher~.yaw" both launchers as mirror images.</summary>
    void Read(string name, Curve curve)
    {
        string[] parts = name.Split('.');
        bool isPair = parts[0].EndsWith('~');
        if (!isPair && parts[0] is not ("arms" or "legs" or "ears"))
        {
            m_curves[name] = curve;
            return;
        }
        m_curves[$"{parts[0][..^1]}L.{parts[1]}"] = curve;
        m_curves[$"{parts[0][..^1]}R.{parts[1]}"] = isPair && IsSideways(parts[1]) ? curve.Negated() : curve;
    }

    void Copy(BossClip other, bool isMirrored)
    {
        foreach ((string name, Curve curve) in other.m_curves)
        {
            string[] parts = name.Split('.');
            string part = isMirrored ? Mirrored(parts[0]) : parts[0];
            // The rider's limbs are told outwards and forwards; everything else has a left and a right.
            bool turns = isMirrored && IsSideways(parts[1]) && (char.IsUpper(part[0]) || part == parts[0]);
            m_curves[$"{part}.{parts[1]}"] = turns ? curve.Negated() : curve;
        }
        Events.AddRange(other.Events);
    }

    void Hold(BossClip other, float seconds)
    {
        m_held = (other, seconds / other.Length);
        foreach ((string name, Curve curve) in other.m_curves)
            m_curves[name] = Curve.Always(curve.At(m_held.Value.Time));
    }

    float At(string name, float t) => m_curves.TryGetValue(name, out Curve? curve) ? curve.At(t) : 0;

    Shift At(Piece piece, float t)
    {
        float Get(string what) => At($"{piece.Name}.{what}", t);
        float Angle(string what) => float.DegreesToRadians(Get(what));
        var turn = Quaternion.CreateFromYawPitchRoll(Angle("yaw"), Angle("pitch"), Angle("roll"));
        if (piece.Spin.Speed != 0)
            turn *= Quaternion.CreateFromAxisAngle(piece.Spin.Axis, MathF.Tau * Turns(piece, t));
        return new(new(Get("x"), Get("y"), Get("z")), turn, (1 + Get("size")) * new Vector3(1, 1 + Get("tall"), 1));
    }

    /// <summary>Whole steps a clip, so that the next clip goes on where this one ends. A held clip fades back into the other: it makes whole turns.</summary>
    float Turns(Piece piece, float t)
    {
        float turns = piece.Spin.Speed * (1 + At($"{piece.Name}.spin", t)) * Length;
        return m_held is var (clip, time)
            ? MathF.Round(turns) * t + clip.Turns(piece, time)
            : MathF.Round(turns * piece.Spin.Fold) / piece.Spin.Fold * t;
    }

    void Close(Machine machine)
    {
        int last = Rider.Count - 1;
        for (int bone = 0; bone < Skeleton.Count; bone++)
            CloseGap(last, frame => Rider[frame].Turns[bone], (frame, turn) => Rider[frame].Turns[bone] = turn);
        for (int piece = 0; piece < machine.Pieces.Count; piece++)
            if (machine.Pieces[piece].Hangs > 0)
                CloseGap(last, frame => Pieces[frame][piece].Turn, (frame, turn) => Pieces[frame][piece] = Pieces[frame][piece] with { Turn = turn });
    }
}
