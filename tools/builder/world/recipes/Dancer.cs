using System.Numerics;
using Farlane.Meshes;

namespace Farlane.World;

/// <summary>
/// Hill folk: giants of stacked slices who live on the horizon, dance, wave to couriers and chase each other along the sea.
/// One figure, one draw call each, 10 high; the stage makes them larger.
/// </summary>
public sealed class Dancer
{
    /// <summary>Seconds of three steps left and right; then all begins again.</summary>
    public const float Round = 3 * MathF.Tau / BeatsPerSecond;

    const float BeatsPerSecond = 3.6f;

    public enum Limb { Skirt, Chest, Head, ArmLeft, ArmRight }

    public static readonly Vector3[] Pivots = [Vector3.Zero, new(0, 4.2f, 0), new(0, 6.6f, 0), new(-1.3f, 6.0f, 0), new(1.3f, 6.0f, 0)];

    public Figure Figure { get; }

    public Dancer(Colour cloth, Colour clothHigh, Colour skin, Colour hat)
    {
        var skirt = new Mesh();
        for (int i = 0; i < 3; i++)
            skirt.Append(Shapes.Extrude(Outline.Circle(2.5f - 0.45f * i, 11), 1.45f, 0.5f, -0.2f)
                .Paint(cloth.Darker(0.22f), cloth.Towards(clothHigh, i * 0.4f))
                .At(0, i * 1.4f, 0));
        Mesh head = Mesh.Join(
            Shapes.Ball(1.35f, 10).Scaled(1.1f, 0.95f, 1).Paint(skin.Darker(0.1f), skin),
            Shapes.Extrude(Outline.Circle(1.9f, 10), 0.6f, 0.25f).Paint(hat).At(0, 1.9f, 0),
            Shapes.Extrude(Outline.Circle(1.15f, 9), 0.9f, 0.4f).Paint(hat.Lighter(0.15f)).At(0, 2.4f, 0),
            Shapes.Ball(0.2f, 6).Paint(Signal.Ink).At(0.5f, 1.2f, -1.18f).Mirrored());
        Mesh arm = Mesh.Join(Shapes.Tube([Vector3.Zero, new(0, -2.2f, 0)], t => 0.42f - 0.08f * t, 7).Paint(clothHigh), Shapes.Ball(0.55f, 7).Paint(skin).At(0, -3.1f, 0));
        Mesh body = Shapes.Extrude(Outline.Circle(1.55f, 10), 2.5f, 0.7f).Paint(clothHigh.Darker(0.1f), clothHigh);

        // They glow a little, so that the mist does not swallow them; more, and they seem to float before their hill.
        Figure = Figure.Of([skirt, body, head, arm, arm.Copy()]).Repainted((ref Vertex vertex) => vertex.Glow = 0.2f);
    }

    public static Pull BodyIn(Pastime pastime, float time)
    {
        float sway = MathF.Sin(time * BeatsPerSecond), hop = MathF.Abs(sway);
        bool isRunning = pastime is Pastime.ChaseFront or Pastime.ChaseBehind, isWaving = pastime == Pastime.Wave;
        return new(Pitch: isRunning ? -16 : 0, Roll: (isWaving ? 3 : 9) * sway, Move: new(0, isWaving ? 0 : 0.9f * hop, 0), Growth: Pull.Squash(0.08f * (0.5f - hop)));
    }

    public static Pull LimbIn(Limb limb, Pastime pastime, float time)
    {
        float beat = time * BeatsPerSecond, sway = MathF.Sin(beat);
        return (limb, pastime) switch
        {
            (Limb.Skirt, _) => new Pull(Roll: -5 * sway),
            (Limb.Head, Pastime.ChaseFront) => new Pull(Yaw: 150, Roll: 6 * sway),             // looks back at the one who follows
            (Limb.Head, _) => new Pull(Roll: -14 * sway, Yaw: 12 * MathF.Sin(beat / 3)),
            (Limb.ArmLeft, Pastime.Dancing) => new Pull(Roll: -95 - 45 * sway),
            (Limb.ArmRight, Pastime.Dancing) => new Pull(Roll: 95 - 45 * sway),
            (Limb.ArmRight, Pastime.Wave) => new Pull(Roll: 140 + 26 * MathF.Sin(beat * 5 / 3)),
            (Limb.ArmLeft, Pastime.Wave) => new Pull(Roll: -18),
            (Limb.ArmLeft or Limb.ArmRight, Pastime.ChaseBehind) => new Pull(Pitch: 86 + 10 * sway),
            (Limb.ArmLeft, _) => new Pull(Pitch: 50 * sway, Roll: -30),
            (Limb.ArmRight, _) => new Pull(Pitch: -50 * sway, Roll: 30),
            _ => default,
        };
    }
}
