using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// When a boss comes, and the straight road of his battle: a stretch for each of its phases.
public sealed partial class SectionBuilder
{
    // The runner's track position stands still in the air: a phase that had not ended before the springs would never end.
    const float FloorAfterLastPhase = 20;
    const float Rounding = 0.01f;

    const int FirstRunWithBoss = 4;
    const float BossChanceOfSpring = 0.25f;
    const float HighestBossChance = 0.75f;

    int m_springsSinceBoss;

    public IEnumerator BuildBattle(float emptyAir, BossBattleSystem battle)
    {
        // The springs after the battle do not count.
        m_springsSinceBoss = -1;
        m_track.ShowsScenery = battle.ShowScenic;
        yield return BeginInTheAir(emptyAir);

        m_paver.FloorType = TrackDatabase.PieceType.Boss;
        for (int index = 0; battle.GetPhase(index) is { } phase && phase.HasTrack(); index = battle.GetNextPhaseIndex(index))
        {
            float start = m_track.EndPosition;
            yield return LayPhase(TemplatesOf(battle, index), start + phase.Duration * BossBattleSystem.Pace);
            phase.TrackDistance = m_track.EndPosition - start;
        }
        yield return LaySprings(FloorAfterLastPhase, FloorAfterLastPhase, _ => new(SpringTV.Type.BossEnd, m_track.TrackZoneIndex));
    }

    static bool MayBossCome()
    {
        if (BossState.KeepsAway || TutorialSystem.IsTeaching || !BossContentManager.Instance.Exists || !BossContentManager.Instance.IsAnyActiveBosses())
            return false;
        return !string.IsNullOrEmpty(BossState.Instance.NextBossName) && !IsBossBarredByEvent();
    }

    static bool IsBossBarredByEvent()
        => FestiveEventManager.GetFestiveEvent() is { IsTicketEvent: true, m_allowBossEncounterDuringRun: false } && FestiveEventManager.IsTicketRun;

    /// <summary>Never at the first springs of a run; whoever has not met a boss yet does so at the second.</summary>
    float BossChance()
    {
        if (!MayBossCome() || m_springsSinceBoss < 1 || PlayerStats.GetStat(NumberOfRuns_Total) < FirstRunWithBoss)
            return 0;
        return PlayerStats.GetStat(BossBattles_Total) == 0 ? 1 : Math.Min(BossChanceOfSpring * m_springsSinceBoss, HighestBossChance);
    }

    static List<GameplayTemplate> TemplatesOf(BossBattleSystem battle, int index)
    {
        BossBattleSystem.Phase phase = battle.GetPhase(index)!;
        int first = battle.GetStartTemplateIndexForPhase(index);
        if (first < 0)
            return [];

        return [.. GameplayTemplateDatabase.Instance.InGroup(GameplayTemplate.Group.BossBattle)
            .Skip(first)
            .Take(battle.GetTemplateCountForPhase(index))
            .Where(template => (template.GroupMask & phase.ExcludedTemplates) == 0)
            .Select(template => template.Without((TrackEntity.Kind)phase.ExcludedEntities))];
    }

    IEnumerator LayPhase(List<GameplayTemplate> templates, float leastEnd)
    {
        if (templates.Count == 0)
        {
            yield return m_paver.LayStraight(leastEnd - m_track.EndPosition);
            yield break;
        }

        for (int i = 0; m_track.EndPosition < leastEnd - Rounding; i++)
            yield return LayTemplate(templates[i % templates.Count], Difficulty.GetDifficultyAt(m_track.EndPosition));
    }
}
