/*
 * Decides once per section, when its road is full, whether the springs lead to a boss or onwards.
 * PlanSprings makes that draw and returns a function that gives the plan for a lane as the springs
 * are placed.
 */
using static Farlane.Game.GameplayTemplateGenerator;

namespace Farlane.Game;

// Where the springs at the end of an ordinary section lead.
public sealed partial class SectionBuilder
{
    const int OneSetPieceIn = 5;

    /// <summary>Where the left spring leads: the right one leads elsewhere, or two signs would look the same.</summary>
    int m_leftDestination = TrackDatabase.NoZone;

    Func<Track.Lane, SpringPlan> PlanSprings()
    {
        m_track.BossBattleChance = BossChance();
        m_track.BossBattleRand = (float)m_rng.NextDouble();
        // A chance of 0 can't win, as the draw is never below 0.
        if (m_track.BossBattleRand >= m_track.BossBattleChance)
            return PlanOrdinarySpring;

        // A boss without a zone of his own is fought in the present one.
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

        if (lane == Track.Lane.Left)
        {
            m_leftDestination = TrackDatabaseAccessor.PickNewDestination(here, m_rng, Parameters);
            return new(SpringTV.Type.ChangeZone, m_leftDestination);
        }

        // Relies on the left lane having been planned first, since its destination is the one to
        // avoid.
        return m_rng.Next(OneSetPieceIn) == 0
            ? new(SpringTV.Type.SetPiece, here)
            : new(SpringTV.Type.ChangeZone, TrackDatabaseAccessor.PickNewDestination(here, m_rng, Parameters, taken: m_leftDestination));
    }
}
