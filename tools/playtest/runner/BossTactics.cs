using Gesture = Farlane.Game.BossBattleSystem.GestureSettings.Types;

namespace Farlane.Playtest;

/// <summary>What the autopilot does in a boss battle. It knows only what the picture shows: marked lanes, prompts and the reticule.</summary>
static class BossTactics
{
    /// <summary>A lane is entered or crossed only when its weapon is at least this many seconds away.</summary>
    const float TimeToCross = 0.9f;

    /// <summary>Where the reticule's ring is when the tap is decided on; the reaction time brings it to the middle.</summary>
    const float TapFrom = 0.3f;
    const float TapUntil = 0.6f;

    public static bool IsUnderFire => BossBattleSystem.Instance?.CurrentPhase?.Type is >= BossBattleSystem.Phase.Types.Intro and <= BossBattleSystem.Phase.Types.Attack2;

    public static Move? Answer() => Boss.GetInstance()?.AttackPhase().Wanted switch
    {
        null => null,
        Gesture.TapOnScreen => Scenes.Find<BossTargetReticule>()?.Timing is > TapFrom and < TapUntil ? Move.Strike : null,
        { } swipe => Autopilot.MoveFor((CartesianDir)swipe),
    };

    /// <summary>A step towards the lane that stays free the longest.</summary>
    public static Move? Dodge(KestroSplineTracker runner)
    {
        if (Boss.GetInstance() is not { } boss || runner.IsDown)
            return null;

        float FreeFor(Track.Lane lane) => boss.Warnings.Shown.Where(mark => mark.Lane == lane).Select(mark => mark.Seconds).DefaultIfEmpty(float.MaxValue).Min();

        Track.Lane here = runner.getLane();
        Track.Lane best = Enum.GetValues<Track.Lane>().OrderBy(lane => Math.Abs(lane - here)).MaxBy(FreeFor);
        int step = Math.Sign(best - here);
        if (step == 0 || FreeFor(here + step) < TimeToCross)
            return null;
        return step > 0 != BossBattleSystem.Instance.IsGestureStrafeFlipped() ? Move.Right : Move.Left;
    }
}
