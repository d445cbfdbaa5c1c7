namespace Farlane.Game;

// The straight road of a boss battle: a stretch for each of its phases.
public sealed partial class SectionBuilder
{
    // The runner's track position stands still in the air: a phase that had not ended before the springs would never end.
    const float FloorAfterLastPhase = 20;
    const float Rounding = 0.01f;

    public IEnumerator BuildBattle(float emptyAir, BossBattleSystem battle)
    {
        m_springsSinceBoss = 0;
        m_track.ShowsScenery = battle.ShowScenic;
        yield return BeginInTheAir(emptyAir);

        m_paver.FloorType = TrackDatabase.PieceType.Boss;
        for (int index = 0; battle.GetPhase(index) is { } phase && phase.HasTrack(); index = battle.GetNextPhaseIndex(index))
        {
            float start = m_track.EndPosition;
            yield return LayPhase(TemplatesOf(battle, index), start + phase.Duration * Kestro.Handling.StartSpeed);
            phase.TrackDistance = m_track.EndPosition - start;
        }
        yield return LaySprings(FloorAfterLastPhase, FloorAfterLastPhase, _ => new(SpringTV.Type.BossEnd, m_track.TrackZoneIndex));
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
