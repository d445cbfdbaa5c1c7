using System.Reflection;

namespace Farlane.Tests;

/// <summary>The real game in a run, with a road on which the test puts hazards. Booting takes longer than many contacts: cases share one.</summary>
sealed class HazardRun
{
    public HazardRun()
    {
        EventDispatch.GenerateEvent("OnNewGameHudShown");
        Range = new SceneObject("Range").Add<HazardRange>();
        SetPace(30, framesPerSecond: 20);
        Set(Kestro.Handling, "m_speedSmoothing", 10_000f);
        Kestro.Handling.GameplayAccelerationPerMinute = 0;
        BeginAgain();
    }

    public BootedGame Game { get; } = BootedGame.InRun();
    public HazardRange Range { get; }
    public KestroSplineTracker Runner => Kestro.Tracker!;

    public void SetPace(float speed, int framesPerSecond)
    {
        Game.Clock.Step = 1d / framesPerSecond;
        Set(Kestro.Handling, "m_startSpeed", speed);
    }

    public void BeginAgain(float degrees = 0)
    {
        Range.LayRoad(degrees);
        Game.StepUntil(() => Runner.Speed >= Kestro.Handling.StartSpeed);
        Game.Events.Clear();
    }

    /// <summary>So that he is there in so many seconds.</summary>
    public Hazard Put(string name, float seconds, Track.Lane lane = Track.Lane.Middle, Enemy.Direction direction = Enemy.Direction.Stationary)
    {
        Range.Put(name, seconds * Runner.Speed, lane, direction);
        return Range.Last!;
    }

    public void RunPastIt() => Game.StepUntil(() => Range.Ahead < -3 - 2 * Runner.Speed * Time.Delta || Runner.IsDown, seconds: 5);

    public void Pass(float seconds)
    {
        double end = Time.RealNow + seconds;
        Game.StepUntil(() => Time.RealNow >= end);
    }

    /// <summary>A new road is no revive: the monitor still knows of the last crash, and would end the dash at once.</summary>
    public static void SetDashing(bool isDashing)
    {
        Method.Of(typeof(DashMonitor), "Event_OnKestroResurrection")!.Call(DashMonitor.Instance);
        Set(DashMonitor.Instance, "m_isDashing", isDashing);
    }

    public static void Set(object owner, string field, object value)
        => owner.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(owner, value);
}
