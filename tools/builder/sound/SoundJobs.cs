using Farlane.Synth;

namespace Farlane.Builder;

/// <summary>Every sound effect, from its recipe.</summary>
static class SoundJobs
{
    public const string Instruments = "content/recipes/sound/instruments.txt";
    const string Effects = "content/recipes/sound/effects";

    public static IEnumerable<Job> All() => [new Job("sound/effects", [Instruments, Effects, "tools/builder/sound"], Make)];

    static void Make(Output to)
    {
        foreach (Clip clip in new EffectBook(Effects, new Instruments(Instruments)).MakeAll())
        {
            using BinaryWriter file = to.Open($"sounds/{clip.Name}.wav");
            clip.WriteWav(file);
        }
    }
}
