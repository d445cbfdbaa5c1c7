namespace Farlane.Tests;

public class AudioTest : CoreWorld
{
    readonly AudioClip m_short = new() { Name = "short", Length = .1f }, m_hum = new() { Name = "hum", Length = 1 };

    [Fact]
    public void A_pause_holds_what_plays_and_the_switch_reaches_sounds_that_have_begun()
    {
        new SceneObject("Sound").Add<Audio>();
        Transform? once = Audio.PlayClip(m_short, loop: false), loop = Audio.PlayClip(m_hum, loop: true, pitch: 1, volume: .5f);
        Assert.Same(once, Audio.PlayClip(m_short, loop: false));
        Audio.PauseAll();
        Steps(20);
        Assert.True(Audio.IsPlaying(once));

        Audio.UnpauseAll();
        Steps(20);
        Assert.Equal((false, .5f), (Audio.IsPlaying(once), loop!.Need<AudioSource>().Volume));
        Audio.SFXEnabled = false;
        Steps(1);
        Assert.Equal(0, loop.Need<AudioSource>().Volume);
    }

    [Fact]
    public void A_streak_of_rings_climbs_circles_at_the_top_and_begins_anew_after_a_rest()
    {
        Start(new ProfileOverContent(Files));
        var sounds = new SceneObject("Sound").Add<AudioContentManager>();
        int Ring(int framesLater)
        {
            Steps(framesLater);
            return int.Parse(sounds.GetAudioClip(AudioContentManager.OverridableClips.game_gold_ring_collect)!.Name.Split('_')[^1]);
        }
        Assert.Equal([.. Enumerable.Range(1, 12), 8, 9], Enumerable.Range(0, 14).Select(_ => Ring(5)).ToArray());
        Assert.Equal((9, 1), (Ring(0), Ring(31)));
    }

    [Fact]
    public void The_next_run_takes_the_music_up_with_the_next_four_bars_and_all_layers_in_step()
    {
        Start(new ProfileOverContent(Files));
        SceneObject music = Assets.Load<SceneObject>("core/audio").Copy().Find("Music")!;
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Game);
        Steps(200);
        EventDispatch.GenerateEvent("DisableGameState");
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Menu);
        Steps(300);
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Game);
        Steps(1);

        AudioSource[] layers = [.. music.GetAll<AudioSource>()];
        float[] places = [.. layers.Where(layer => layer.Clip is { } clip && clip.Name.StartsWith("music/run")).Select(layer => layer.Position)];
        Assert.Equal(4, places.Length);
        Assert.All(places, place => Assert.InRange(place, 6.35f, 6.42f));
        Assert.Single(places.Distinct());
    }

    [Fact]
    public void Where_a_flight_leads_into_the_evening_the_nights_piece_enters_on_a_bar_line_and_each_goes_on_with_its_next_phrase()
    {
        Start(new ProfileOverContent(Files));
        AudioSource[] sources = [.. Assets.Load<SceneObject>("core/audio").Copy().Find("Music")!.GetAll<AudioSource>()];
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Game);
        Steps(100);
        EventDispatch.GenerateEvent("OnSpringStart", SpringTV.Type.ChangeZone);
        EventDispatch.GenerateEvent("OnDayNightCycleUpdated", DayNightController.TimeOfDay.sunset);
        Steps(70);
        Assert.Equal("music/run-air", Loudest().Clip!.Name);

        Steps(25);
        Assert.Equal("music/night-air", Loudest().Clip!.Name);
        Assert.InRange(Loudest().Position, 0, .1f);
        EventDispatch.GenerateEvent("OnSpringEnd");
        EventDispatch.GenerateEvent("OnDayNightCycleUpdated", DayNightController.TimeOfDay.night);
        Steps(600);
        Assert.Equal("music/night-jog", Loudest().Clip!.Name);
        EventDispatch.GenerateEvent("OnDayNightCycleUpdated", DayNightController.TimeOfDay.sunrise);
        for (int frame = 0; frame < 100 && Loudest().Clip!.Name != "music/run-jog"; frame++)
            Steps(1);
        Assert.Equal("music/run-jog", Loudest().Clip!.Name);
        Assert.InRange(Loudest().Position, 6.35f, 6.42f);

        // An event's run may begin at night, and then no bar is waited for.
        EventDispatch.GenerateEvent("DisableGameState");
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Menu);
        EventDispatch.GenerateEvent("OnDayNightCycleUpdated", DayNightController.TimeOfDay.night);
        Steps(1800);
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Game);
        Steps(1);
        Assert.Equal("music/night-jog", Loudest().Clip!.Name);
        Assert.InRange(Loudest().Position, 38.35f, 38.42f);

        AudioSource Loudest() => sources.MaxBy(source => source.Volume)!;
    }

    [Fact]
    public void A_bosss_night_brings_no_music_but_his_own()
    {
        Start(new ProfileOverContent(Files));
        AudioSource[] sources = [.. Assets.Load<SceneObject>("core/audio").Copy().Find("Music")!.GetAll<AudioSource>()];
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Game);
        EventDispatch.GenerateEvent("OnSpringStart", SpringTV.Type.BossStart);
        EventDispatch.GenerateEvent("OnDayNightCycleUpdated", DayNightController.TimeOfDay.night);
        Steps(200);
        Assert.Equal("music/run-air", sources.MaxBy(source => source.Volume)!.Clip!.Name);
    }

    [Fact]
    public void The_music_goes_on_where_it_was_when_a_minimised_window_comes_back()
    {
        Start(new ProfileOverContent(Files));
        SceneObject music = Assets.Load<SceneObject>("core/audio").Copy().Find("Music")!;
        EventDispatch.GenerateEvent("StartGameState", GameState.Mode.Menu);
        Steps(60);
        AudioSource menu = Array.Find([.. music.GetAll<AudioSource>()], source => source.IsPlaying)!;
        float place = menu.Position;
        var window = (NoWindow)Loop.Doors.Window;
        window.Happen(new WindowEvent.Paused(true));
        Steps(60);
        Assert.Equal(place, menu.Position);

        window.Happen(new WindowEvent.Paused(false));
        Steps(60);
        Assert.InRange(menu.Position, place + .9f, place + 1.1f);
    }

    static void Steps(int frames)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
    }
}
