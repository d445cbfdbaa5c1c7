using Farlane.Window;

namespace Farlane.Tests;

public class MixerTest
{
    readonly Mixer m_mixer = new();
    readonly AudioSource m_source;

    public MixerTest()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content), Speaker = m_mixer }));
        m_source = new SceneObject("Source").Add<AudioSource>();
    }

    [Fact]
    public void A_short_sound_is_heard_whole_from_the_frame_that_plays_it()
    {
        AudioClip tick = Assets.Load<AudioClip>("m_audioCountingScore");
        m_source.PlayOnce(tick);
        Loop.Step();
        Vector2[] heard = Hear(256);
        for (int i = 0; i < 5; i++)
            Loop.Step();
        heard = [.. heard, .. Hear(4096)];

        short[] recorded = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(tick.Data.Span).ToArray();
        Assert.All(recorded.Index(), sample => Assert.Equal(sample.Item / 32767f, heard[sample.Index].X, 1e-4f));
        Assert.Equal(Vector2.Zero, heard[^1]);
    }

    [Fact]
    public void A_short_sound_falls_silent_with_its_source()
    {
        m_source.PlayOnce(Assets.Load<AudioClip>("m_bombAudioClip"));
        Loop.Step();
        Assert.Contains(Hear(2000), sample => sample.Length() > .01f);
        m_source.Volume = 0;
        Loop.Step();
        Hear(2000);
        Assert.All(Hear(2000), sample => Assert.Equal(Vector2.Zero, sample));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    public void A_sound_at_the_side_is_whole_in_either_ear_and_louder_in_none(float side)
    {
        (m_source.Clip, m_source.Volume) = (Assets.Load<AudioClip>("m_hopAudioClip"), .5f);
        Vector2[] middle = HearFrom(0), beside = HearFrom(side);

        Assert.All(middle.Zip(beside), heard => Assert.Equal(heard.First.X, side < 0 ? heard.Second.X : heard.Second.Y, 1e-4f));
        float decibels = 10 * MathF.Log10(beside.Sum(sample => sample.Y * sample.Y) / beside.Sum(sample => sample.X * sample.X));
        Assert.InRange(decibels * side, 2, 5);

        Vector2[] HearFrom(float place)
        {
            m_source.Side = place;
            m_source.Play();
            Loop.Step();
            return Hear(8192);
        }
    }

    [Theory]
    [InlineData("music/run-jog", 6_773_760)]
    [InlineData("music/boss-ombrik", 3_528_000)]
    public void Music_runs_from_its_last_sample_into_its_first(string piece, int samples)
    {
        (m_source.Clip, m_source.Loops, m_source.Volume) = (Assets.Load<AudioClip>(piece), true, .5f);
        m_source.Play();
        Loop.Step();
        Vector2[] beginning = Hear(2000);

        m_source.Position = samples / Mixer.Rate - 1;
        Loop.Step();
        Hear(samples % Mixer.Rate + Mixer.Rate);

        Assert.Equal(samples / (float)Mixer.Rate, m_source.Clip.Length, 3);
        Assert.Contains(beginning, sample => sample.Length() > .01f);
        Assert.Equal(beginning, Hear(2000), (a, b) => Vector2.Distance(a, b) < 1e-4f);
    }

    [Fact]
    public void Many_loud_sounds_at_once_do_not_clip()
    {
        for (int i = 0; i < 20; i++)
            m_source.PlayOnce(Assets.Load<AudioClip>("m_bombAudioClip"));
        Loop.Step();
        Assert.InRange(Hear(20_000).Max(sample => Math.Abs(sample.X)), .8f, .88f);
    }

    [Fact]
    public void Music_goes_on_after_a_pause_where_it_stopped()
    {
        (m_source.Clip, m_source.Loops) = (Assets.Load<AudioClip>("music/run-jog"), true);
        m_source.Play();
        Loop.Step();
        Vector2[] whole = Hear(8192);

        m_source.Play();
        Loop.Step();
        Hear(4096);
        m_source.IsPaused = true;
        Loop.Step();
        Hear(256);
        Assert.All(Hear(256), sample => Assert.Equal(Vector2.Zero, sample));
        m_source.IsPaused = false;
        Loop.Step();
        Hear(256);
        Assert.Equal(whole[4352..], Hear(3840));
    }

    [Fact]
    public void A_damaged_piece_of_music_silences_no_other_sound()
    {
        byte[] music = File.ReadAllBytes(Path.Combine(Installation.Content[0], "sounds/music/gameover.ogg"));
        music.AsSpan(100, 4000).Clear();
        var files = new ProfileOverContent(new MemoryFiles());
        List<string> faults = [];
        files.Added.Write("sounds/damaged.ogg", music);
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Speaker = m_mixer, Log = line => faults.Add(line.Text) }));
        var source = new SceneObject("Source").Add<AudioSource>();
        (source.Clip, source.Loops) = (Assets.Load<AudioClip>("damaged"), true);
        source.Play();
        source.PlayOnce(Assets.Load<AudioClip>("m_bombAudioClip"));
        Loop.Step();
        Assert.Contains(Hear(2000), sample => sample.Length() > .01f);
        Loop.Step();
        Assert.Single(faults);
    }

    Vector2[] Hear(int samples)
    {
        var heard = new Vector2[samples];
        for (int at = 0; at < samples; at += 256)
            m_mixer.Mix(heard.AsSpan(at, Math.Min(256, samples - at)));
        return heard;
    }
}
