using System.Numerics;
using Farlane.Characters;

namespace Farlane.Builder;

static class CharacterJobs
{
    public static IEnumerable<Job> All() => [new("characters/Kestro", ["tools/builder/characters", "content/recipes/characters", "content/clips"], Make)];

    static void Make(Output to)
    {
        List<Clip> clips = Clip.LoadAll("content/clips");
        foreach (Clip clip in clips)
            Write(to, clip);
        CharacterWriter.Write(to, "Kestro", clips);
    }

    static void Write(Output output, Clip clip)
    {
        using BinaryWriter to = output.Open($"clips/{clip.Name}.clip");
        to.Write(clip.Length);
        to.Write(clip.Loops);
        to.Write(clip.Frames.Count);
        to.Write(Skeleton.Count);
        for (int bone = 0; bone < Skeleton.Count; bone++)
            to.Write(Skeleton.NameOf((Bone)bone));
        foreach (Pose pose in clip.Frames)
            to.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes<Quaternion>(pose.Turns));
        foreach (Pose pose in clip.Frames)
            to.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes([pose.RootMove, pose.HipsMove]));
    }
}
