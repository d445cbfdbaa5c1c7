using System.Numerics;
using System.Runtime.InteropServices;
using Farlane.Characters;

namespace Farlane.Builder;

/// <summary>Clips in the form that the engine's ClipFile reads.</summary>
static class ClipWriter
{
    /// <summary>An open mouth takes the place of the calm one when it has grown to this share of its size.</summary>
    const float Ajar = .3f;

    public sealed record Track(string Part, Quaternion[] Turns, Vector3[] Moves, Vector3[] Sizes);

    public static void Write(Output to, Clip clip)
    {
        Track Of(Bone bone) => new(Skeleton.NameOf(bone),
            [.. clip.Frames.Select(pose => pose[bone])],
            bone is Bone.Root or Bone.Pelvis ? [.. clip.Frames.Select(pose => bone == Bone.Root ? pose.RootMove : pose.HipsMove)] : [],
            bone switch
            {
                Bone.Root => [.. clip.Frames.Select(pose => pose.RootScale)],
                Bone.Lids => [.. clip.Frames.Select(pose => pose.EyesShut > 0 ? new Vector3(1, pose.EyesShut, 1) : Vector3.Zero)],
                Bone.Smile => [.. clip.Frames.Select(pose => Math.Max(pose.Cry, pose.Laugh) > Ajar ? Vector3.Zero : Vector3.One)],
                Bone.Cry => [.. clip.Frames.Select(pose => new Vector3(pose.Cry))],
                Bone.Laugh => [.. clip.Frames.Select(pose => new Vector3(pose.Laugh))],
                _ => [],
            });
        Write(to, clip.Name, clip.Length, clip.Loops, [.. Enum.GetValues<Bone>().Select(Of)], []);
    }

    public static void Write(Output to, string folder, PropClip clip)
    {
        Track Of(string part) => new(part, clip.Turns(part), clip.Moves(part), clip.Sizes(part));
        Write(to, $"{folder}/{clip.Name}", clip.Length, clip.Loops, [.. clip.Parts.Select(Of)], [.. clip.Events.OrderBy(told => told.Time)]);
    }

    public static void Write(Output output, string name, float length, bool loops, Track[] tracks, PropClip.Event[] events)
    {
        using BinaryWriter to = output.Open($"clips/{name}.clip");
        to.Write(length);
        to.Write(loops);
        to.Write(tracks.Length);
        foreach (Track track in tracks)
        {
            to.Write(track.Part);
            WriteKeys(to, track.Turns);
            WriteKeys(to, track.Moves);
            WriteKeys(to, track.Sizes);
        }
        to.Write(events.Length);
        foreach (PropClip.Event told in events)
        {
            to.Write(told.Time * length);
            to.Write(told.Message);
            to.Write(told.Argument);
        }
    }

    /// <summary>What stands still needs one key.</summary>
    static void WriteKeys<T>(BinaryWriter to, T[] keys) where T : struct
    {
        int count = keys.Distinct().Count() == 1 ? 1 : keys.Length;
        to.Write(count);
        to.Write(MemoryMarshal.AsBytes(keys.AsSpan(0, count)));
    }
}
