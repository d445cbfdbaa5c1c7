namespace Farlane.Game;

/// <summary>What the phases of a boss battle mean for the HUD. Null stands for a phase that changes nothing.</summary>
static class BossPhases
{
    internal static BossBattleSystem.Phase.Types? TypeOf(int phaseIndex) => BossBattleSystem.Instance?.GetPhase(phaseIndex)?.Type;

    /// <summary>From the boss's arrival to the finish.</summary>
    internal static bool? IsFight(int phaseIndex) => TypeOf(phaseIndex) switch
    {
        BossBattleSystem.Phase.Types.Arrive => true,
        BossBattleSystem.Phase.Types.Finish => false,
        _ => null,
    };

    /// <summary>The boss has the picture to himself: his entrance, and the runner's attack on him.</summary>
    internal static bool? HidesCounters(int phaseIndex) => TypeOf(phaseIndex) switch
    {
        BossBattleSystem.Phase.Types.Intro or BossBattleSystem.Phase.Types.Vulnerable => true,
        BossBattleSystem.Phase.Types.Attack1 or BossBattleSystem.Phase.Types.Finish => false,
        _ => null,
    };
}
