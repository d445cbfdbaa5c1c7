using static Farlane.Game.DayNightController;

namespace Farlane.Tests;

public class DayAndNightTest
{
    const int Grass = 0, Beach = 2, Ombrik = 4;

    public DayAndNightTest()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles("build", Installation.Content), Log = line => Assert.Fail(line.Text) }));
        Assets.Load<SceneObject>("track/track").Copy();
        Assets.Load<SceneObject>("world/world").Find("Light")!.Copy();
        Loop.Step();
        // The track only names the zones here; it shall build nothing.
        EventDispatch.UnregisterAllInterest(TrackGenerator.Instance);
        EventDispatch.GenerateEvent("AgeConfirmed");
    }

    [Theory]
    [InlineData(TimeOfDay.sunset, Grass)]
    [InlineData(TimeOfDay.day, Grass, Grass, Grass, Grass)]
    [InlineData(TimeOfDay.sunrise, Grass, Beach)]
    [InlineData(TimeOfDay.night, Ombrik)]
    [InlineData(TimeOfDay.night, Ombrik, Ombrik)]
    public void Each_spring_leads_to_the_next_hour_that_its_zone_allows(TimeOfDay expected, params int[] zones)
    {
        Array.ForEach(zones, Spring);
        Assert.Equal(expected, GetCurrent());
    }

    [Fact]
    public void A_boss_brings_night_once_even_to_the_beach()
    {
        DayNightController.Instance.ForceNextTimeOfDay(TimeOfDay.night);
        Spring(Beach);
        Assert.Equal(TimeOfDay.night, GetCurrent());
        Spring(Beach);
        Assert.Equal(TimeOfDay.sunrise, GetCurrent());
    }

    [Fact]
    public void A_new_run_begins_at_day_in_the_first_zone_whatever_the_last_one_left()
    {
        Colour morning = Daylight.Current!.Sky.Horizon;
        Spring(Ombrik);
        Pass(3);
        DayNightController.Instance.ForceNextTimeOfDay(TimeOfDay.night);

        EventDispatch.GenerateEvent("ResetTrackState");

        Assert.Equal((TimeOfDay.day, "grass"), (GetCurrent(), Zone!.Name));
        AssertNear(morning, Daylight.Current.Sky.Horizon);
        Spring(Grass);
        Assert.Equal(TimeOfDay.sunset, GetCurrent());
    }

    [Fact]
    public void A_change_in_the_middle_of_a_blend_goes_on_from_the_light_as_it_is()
    {
        Colour day = PlatformLighting.GetCurrentSunColor();
        Spring(Grass);
        Pass(1);
        Colour halfWay = PlatformLighting.GetCurrentSunColor();
        AssertNear(Colour.Lerp(day, PlatformLighting.GetNextSunColor(), .5f), halfWay);

        Spring(Grass);
        Loop.Step();
        AssertNear(halfWay, PlatformLighting.GetCurrentSunColor());
        Pass(2.1f);
        AssertNear(Colour.Parse("#789CFF"), Light.Sun!.Colour);
    }

    static void Spring(int zone) => EventDispatch.GenerateEvent("RequestNewTrackMidGame", new TrackGenerator.MidGameNewTrackRequest { Destination = zone });

    static void Pass(float seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++)
            Loop.Step();
    }

    static void AssertNear(Colour expected, Colour actual) => Assert.InRange(Vector4.Distance((Vector4)expected, (Vector4)actual), 0, .01f);
}
