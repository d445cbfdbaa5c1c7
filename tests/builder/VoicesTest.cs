using Farlane.Builder;
using Farlane.Synth;
using Clip = Farlane.Synth.Clip;

namespace Farlane.Tests;

public sealed class VoicesTest : IDisposable
{
    const string Calls = """
        sound jump length=0.3 times=2 cast=cheeky
          voice 1x say=pip|kap for=0.2
        sound jump length=0.3 times=2 cast=gruff
          voice 1x say=m for=0.2
        """;

    readonly string m_folder = Directory.CreateTempSubdirectory("farlane").FullName;

    [Fact]
    public void Whoever_joins_the_cast_has_the_calls_of_his_temper()
    {
        Clip[] clips = Make($"cast cheeky pim note=A4\ncast gruff zumbo note=A2\n{Calls}");
        Assert.Equal(["pim/jump_1", "pim/jump_2", "zumbo/jump_1", "zumbo/jump_2"], clips.Select(clip => clip.Name));
    }

    [Fact]
    public void A_call_for_one_alone_takes_the_place_of_his_tempers()
    {
        Clip[] clips = Make($"cast cheeky pim note=A4\ncast cheeky frolla note=D4\ncast gruff zumbo note=A2\n{Calls}\nsound jump length=0.3 cast=pim\n  voice 1x say=a");
        Assert.Equal(["frolla/jump_1", "frolla/jump_2", "pim/jump", "zumbo/jump_1", "zumbo/jump_2"], clips.Select(clip => clip.Name).Order());
    }

    [Fact]
    public void A_p_pops_at_once_at_the_start_and_after_a_silence_at_the_end()
    {
        float[] call = Make("sound up length=0.3 fade=0.01\n  voice A3 say=pap for=0.2 breath=0")[0].Channels[0];
        float vowel = Loudest(call, 0.06f, 0.1f);
        Assert.InRange(Loudest(call, 0, 0.01f), 0.05f * vowel, vowel);
        Assert.InRange(Loudest(call, 0.165f, 0.172f), 0, 0.05f * vowel);
        Assert.InRange(Loudest(call, 0.175f, 0.2f), 0.05f * vowel, vowel);
    }

    [Fact]
    public void A_room_is_heard_from_both_sides_but_not_by_one_loudspeaker_and_a_voice_stays_in_the_middle()
    {
        const string Chime = "sound chime length=0.4 room=0.3,0.1";
        Clip[] clips = Make($"cast cheeky pim note=A4\n{Chime}\n  sine A4,D5 decay=0.3\n{Chime} cast=cheeky\n  sine A4,D5 decay=0.3");
        (float[][] ears, float[] voice) = (clips[0].Channels, Assert.Single(clips[1].Channels));

        float[] sum = [.. ears[0].Zip(ears[1], (left, right) => (left + right) / 2)];
        float softer = sum.Max() / voice.Max();
        Assert.InRange(softer, 0.95f, 1);
        Assert.All(sum.Zip(voice), sample => Assert.Equal(sample.First, sample.Second * softer, 1e-3f));
        Assert.Contains(ears[0].Zip(ears[1]), sample => Math.Abs(sample.First - sample.Second) > 0.1f * sum.Max());
    }

    [Theory]
    [InlineData("cast jolly pim note=A4\n" + Calls, 1)]
    [InlineData("sound up length=0.3\n  voice A3 say=quack", 2)]
    [InlineData("sound up length=0.3\n  voice A3 say=a>p", 2)]
    public void A_temper_without_calls_or_a_letter_that_nobody_can_say_stops_with_its_line(string recipe, int line)
        => Assert.EndsWith($"voices.txt({line})", Assert.Throws<RecipeError>(() => Make(recipe)).Place);

    public void Dispose() => Directory.Delete(m_folder, recursive: true);

    static float Loudest(float[] sound, float from, float to) => sound[(int)(from * Clip.Rate)..(int)(to * Clip.Rate)].Max(MathF.Abs);

    Clip[] Make(string recipe)
    {
        string instruments = Path.Combine(m_folder, "instruments");
        File.WriteAllText(instruments, "");
        File.WriteAllText(Path.Combine(m_folder, "voices.txt"), recipe);
        return new EffectBook(m_folder, new Instruments(instruments)).MakeAll();
    }
}
