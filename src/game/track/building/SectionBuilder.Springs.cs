using static Farlane.Game.GameplayTemplateGenerator;

namespace Farlane.Game;

// Where the springs at the end of an ordinary section lead.
public sealed partial class SectionBuilder
{
    const float BossChanceOfSpring = 0.15f;
    const float HighestBossChance = 0.6f;
    const int OneSetPieceIn = 5;

    int m_springsSinceBoss;

    static bool MayBossCome()
    {
        if (TutorialSystem.IsTeaching || !BossContentManager.Instance.Exists || !BossContentManager.Instance.IsAnyActiveBosses())
            return false;
        return !string.IsNullOrEmpty(BossState.Instance.NextBossName) && !IsBossBarredByEvent();
    }

    static bool IsBossBarredByEvent()
        => FestiveEventManager.GetFestiveEvent() is { IsTicketEvent: true, m_allowBossEncounterDuringRun: false } && FestiveEventManager.IsTicketRun;

    Func<Track.Lane, SpringPlan> PlanSprings()
    {
        m_track.BossBattleChance = MayBossCome() ? Math.Clamp(BossChanceOfSpring * (m_springsSinceBoss - 1), 0, HighestBossChance) : 0;
        m_track.BossBattleRand = (float)m_rng.NextDouble();
        if (m_track.BossBattleRand >= m_track.BossBattleChance)
            return PlanOrdinarySpring;

        int lair = m_track.Database.FindZone(BossState.Instance.NextBossName);
        var toBoss = new SpringPlan(SpringTV.Type.BossStart, lair == TrackDatabase.NoZone ? m_track.TrackZoneIndex : lair, SpringTV.CreateFlags.BossBattle);
        DayNightController.Instance?.ForceNextTimeOfDay(DayNightController.TimeOfDay.night);
        return _ => toBoss;
    }

    SpringPlan PlanOrdinarySpring(Track.Lane lane)
    {
        int here = m_track.TrackZoneIndex;
        if (lane == Track.Lane.Middle)
            return new(SpringTV.Type.Random, here);

        bool promisesSetPiece = lane == Track.Lane.Right && m_rng.Next(OneSetPieceIn) == 0;
        return new(promisesSetPiece ? SpringTV.Type.SetPiece : SpringTV.Type.ChangeZone, TrackDatabaseAccessor.PickNewDestination(here, m_rng, Parameters));
    }
}
