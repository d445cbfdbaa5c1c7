namespace Farlane.Game;

/// <summary>What a designer may turn about the filling of templates.</summary>
public sealed class GameplayTemplateParameters : MonoSingleton<GameplayTemplateParameters>
{
    [Authored] float m_randomSpringChanceToChange = 0.7f;
    [Authored] float m_randomSpringChanceToStay = 0.3f;
    [Authored] float m_rowsPerSecond = 6;

    // The difficulties from which a gap has one more enemy.
    [Authored] List<float> m_gapEnemyDifficulties = [0, 4, 8];

    GameplayTemplateDebugParameters? m_debug;

    [Authored] public int RingSkipCellCount { get; set; }

    /// <summary>The arc of rings is this share of a jump long.</summary>
    [Authored] public float RingJumpCurveFactor { get; set; } = 0.9f;

    [Authored] public int MinSegmentsBetweenPowerups { get; set; } = 6;
    [Authored] public float PowerupSpawnChance { get; set; } = 0.5f;

    public static float GetRandomSpringChanceToChange() => Instance.m_randomSpringChanceToChange;

    public static float GetRandomSpringChanceToStay() => Instance.m_randomSpringChanceToStay;

    /// <summary>Rows grow with the speed, so that a pattern keeps its rhythm for the whole run.</summary>
    public float RowSpacingAt(float speed) => speed / m_rowsPerSecond;

    public int GetGapEnemyCount(float difficulty)
        => m_debug is { m_debugSkorrins: true } ? m_debug.m_debugSkorrinCount : m_gapEnemyDifficulties.Count(from => difficulty >= from);

    protected override void Wake()
    {
        base.Wake();
        m_debug = Get<GameplayTemplateDebugParameters>();
    }
}
