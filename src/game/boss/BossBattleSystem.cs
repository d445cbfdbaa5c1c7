/*
 * Holds the phases of a battle in order and whether one is in progress, which Enable sets. Callers
 * walk the phases by index with GetNextPhaseIndex and GetPhase; the template and gesture queries
 * give fixed answers.
 */
namespace Farlane.Game;

/// <summary>Stands in: a boss battle, as far as its road needs it. The phases follow each other and never begin.</summary>
public sealed class BossBattleSystem : MonoSingleton<BossBattleSystem>
{
    public sealed class Phase
    {
        /// <summary>
        /// The order counts: HasTrack compares positions, so a new phase placed before Vulnerable
        /// gets a track.
        /// </summary>
        public enum Types
        {
            Arrive,
            Intro,
            TransitionToAttack1,
            Attack1Intro,
            Attack1,
            TransitionToAttack2,
            Attack2,
            TransitionToVulnerable,
            Vulnerable,
            Leave,
            Finish,
        }

        [Authored] public Types Type { get; set; }
        [Authored] public float Duration { get; set; } = 10;
        [Authored] public CameraScheduler.GameCameraType CameraType { get; set; }
        [Authored] public uint ExcludedEntities { get; set; } = 7310335;
        [Authored] public uint ExcludedTemplates { get; set; } = 14;

        public float TrackDistance { get; set; }

        /// <summary>
        /// True from Arrive to TransitionToVulnerable, false for Vulnerable, Leave and Finish.
        /// </summary>
        public bool HasTrack() => Type < Types.Vulnerable;
    }

    [Authored] public List<Phase> Phases { get; set; } = [];
    [Authored] public bool ShowScenic { get; set; } = true;

    public bool BattleInProgress { get; private set; }

    /// <summary>
    /// Null for an index outside the list, so the walk can end on the index after the last, which
    /// GetNextPhaseIndex gives without a check.
    /// </summary>
    public Phase? GetPhase(int phaseIndex) => Phases.ElementAtOrDefault(phaseIndex);

    public int GetNextPhaseIndex(int phaseIndex) => phaseIndex + 1;

    public int GetStartTemplateIndexForPhase(int phase) => 0;

    public int GetTemplateCountForPhase(int phase) => 1;

    public bool IsEnabled() => BattleInProgress;

    public bool IsGestureValid(MotionState.GestureType gesture) => true;

    public bool IsGestureStrafeFlipped() => false;

    public void UpdateSystem(float distance)
    {
    }

    public void SetDifficulty()
    {
    }

    public void Enable() => BattleInProgress = true;
}
