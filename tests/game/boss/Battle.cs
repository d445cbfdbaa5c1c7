using System.Reflection;
using static Farlane.Game.BossBattleSystem;

namespace Farlane.Tests;

/// <summary>The real game, in a run in which bosses come when the test calls them.</summary>
sealed class Battle
{
    public Battle()
    {
        Game.Clock.Step = 1d / 30;
        Game.StepUntil(() => Game.Count("OnNewGameHudShown") > 0);
    }

    public BootedGame Game { get; } = BootedGame.InRun();

    public static KestroSplineTracker Runner => Kestro.Tracker!;
    public static BossAttack Attack => Boss.Instance.AttackPhase();
    public static Phase.Types? Now => BossBattleSystem.Instance?.CurrentPhase?.Type;

    /// <summary>As late in the run as that speed is reached.</summary>
    public static void SetSpeed(float speed)
    {
        float seconds = (speed - Kestro.Handling.StartSpeed) / Kestro.Handling.GameplayAcceleration;
        typeof(GameState).GetField("m_timeInGame", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(GameState.Instance, seconds);
    }

    /// <summary>Until the runner has landed on the boss's road. Nothing hurts him.</summary>
    public void Begin(string boss = "vorlask")
    {
        Game.Events.Clear();
        Runner.Invulnerable = true;
        BossShortcut.SpringTo(boss);
        Await("OnSpringEnd");
    }

    public void Reach(Phase.Types phase) => Game.StepUntil(() => Now == phase, seconds: 90, what: phase.ToString());

    public void Await(string eventName)
    {
        int before = Game.Count(eventName);
        Game.StepUntil(() => Game.Count(eventName) > before, seconds: 90, what: eventName);
    }

    /// <summary>Waits for the next window and gives the swipe that it asks for, or the opposite one.</summary>
    public void Swipe(bool isRight = true)
    {
        Game.StepUntil(() => Attack.Wanted is not null, seconds: 90);
        Key[] keys = [Key.Up, Key.Right, Key.Down, Key.Left];
        Game.Press(keys[((int)Attack.Wanted!.Value + (isRight ? 0 : 2)) % keys.Length]);
    }

    /// <param name="timing">Of the reticule's loop.</param>
    public void Tap(float timing)
    {
        Game.StepUntil(() => Scenes.Find<BossTargetReticule>()?.Timing >= timing);
        Game.Press(Key.Space);
    }

    public static void AssertNothingIsLeft()
    {
        Assert.Equal((1, 1), (TimeScaler.BossIntroTimeScale, TimeScaler.BulletTimeScale));
        Assert.NotEqual(GameMusic.Piece.Boss, GameMusic.Instance.Playing);
        Assert.DoesNotContain(Scenes.Loaded.ToArray(), scene => scene.Name.StartsWith("boss_"));
        Assert.Empty(Scenes.FindAll<BossWeapon>(evenInactive: true));
        Assert.False(OverlaySystem.Instance.IsOpen("s_overlay_boss_battle"));
        Assert.Null(BossBattleSystem.Instance);
    }
}
