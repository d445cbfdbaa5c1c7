/*
 * Fills two lines of text at every step and switches their object on or off. ShowPhase goes first,
 * and ShowChance is tried only if there is no phase to show, so a battle always wins over the
 * forecast. If both answer false, the text object is hidden.
 */
namespace Farlane.Game;

/// <summary>How far the phase of a boss battle has come; between battles, whether the next springs lead to one.</summary>
public sealed class BossBattleDebugPanel : Component
{
    [Authored] bool m_showAlways;
    [Authored] RectTransform debugTextRectTransform = null!;
    [Authored] Text debugText1 = null!;
    [Authored] Text debugText2 = null!;

    protected override void Step() => debugTextRectTransform.Object.Active = ShowPhase() || ShowChance();

    bool ShowPhase()
    {
        if (BossBattleSystem.Instance is not { ShowDebug: true, CurrentPhase: { } phase } battle)
            return false;
        debugText1.Content = $"{battle.GetCurrentPhase()} - {phase.Name}";
        // A phase with a track is measured in metres, any other in seconds: progress, length of
        // the phase, then the battle's total.
        debugText2.Content = phase.HasTrack()
            ? $"{battle.PhaseTrackDistance:0.0}m / {phase.TrackDistance:0.0}m - {battle.TotalTrackDistance:0.0}m"
            : $"{battle.PhaseTime:0.0}s / {phase.Duration:0.0}s - {battle.TotalTime:0.0}s";
        return true;
    }

    bool ShowChance()
    {
        if (!m_showAlways || Kestro.Tracker?.Track is not { } track)
            return false;
        debugText1.Content = $"{track.BossBattleRand:0.00} / {track.BossBattleChance:0.00}";
        // The comparison is strict: a draw of 0.30 against a chance of 0.30 brings no boss.
        debugText2.Content = track.BossBattleRand < track.BossBattleChance ? "Boss on next springs!" : "No chance on next springs";
        return true;
    }
}
