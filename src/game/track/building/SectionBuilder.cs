/*
 * Strings together what its helpers do: the picker chooses templates, the paver lays their floor
 * and the filler puts things on it. Each section opens with Begin, goes on through straight floor
 * and templates until no further one is picked, and closes with an approach and springs. The
 * methods are iterators that must be run to their end in order, because each starts from the
 * EndPosition that the one before has left. The helpers share one generator, so moving a step that
 * draws changes the road of a seed.
 */
using static Farlane.Game.TrackDatabase;

namespace Farlane.Game;

/// <summary>
/// Builds the sections of one run, each from its first segment to its springs. All its draws come from one generator, so a seed
/// makes the same road again.
/// </summary>
public sealed partial class SectionBuilder
{
    const float ShortestAir = 1;
    const float RowsOfSpringsPiece = 2;

    readonly Track m_track;
    readonly Random m_rng;
    readonly BuildPace m_pace;
    readonly TemplatePicker m_picker;
    readonly SetPieceRota m_setPieces;
    readonly GameplayTemplateGenerator m_filler;

    RoadPaver m_paver;

    public SectionBuilder(Track track, int seed, BuildPace pace)
    {
        m_track = track;
        m_pace = pace;
        m_rng = new(seed);
        m_picker = new(m_rng);
        // The rota draws its first turn as it is made, so its place among the other draws matters.
        m_setPieces = new(m_rng);
        m_filler = new(track, m_rng, pace);
        m_paver = new(track, m_rng, pace);
    }

    TrackGenerationParameters Parameters => m_track.GenerationParams;

    /// <summary>The section that a run starts on.</summary>
    public IEnumerator BuildFirst()
    {
        yield return Begin();
        yield return m_paver.Lay(PieceType.Start, Parameters.StartPieceLength);
        // Brings the road to FirstTemplatePosition: 80 of start piece and 70 of straight make 150.
        yield return m_paver.LayStraight(Parameters.FirstTemplatePosition - Parameters.StartPieceLength);
        if (TutorialSystem.IsTeaching)
        {
            yield return LayTutorial();
            yield return LayApproach(_ => new(SpringTV.Type.Bank, Parameters.FirstZoneIndex));
        }
        else
        {
            yield return HangRings(GameplayTemplate.Group.Opening, Parameters.FirstRingPosition);
            yield return LayOrdinaryRoad(sectionStart: 0, Parameters.FirstGapPosition);
        }
    }

    /// <summary>A section that the runner glides down to.</summary>
    public IEnumerator BuildNext(float emptyAir, bool isSetPiecePromised)
    {
        // A battle sets this to -1, so the section after it counts 0 and its springs can't lead to
        // a boss.
        m_springsSinceBoss++;
        yield return BeginInTheAir(emptyAir);
        float touchdown = m_track.EndPosition;
        yield return m_paver.LayStraight(Parameters.LandingRows * m_paver.RowSpacing);
        yield return HangRings(GameplayTemplate.Group.Landing, touchdown);
        m_picker.StartSection(Parameters.LandingRows);
        // Asked once per section, even when the answer is null, because the asking itself counts
        // down.
        if (m_setPieces.Next(isSetPiecePromised, Parameters.SectionsPerSetPiece) is { } setPiece)
        {
            // Before the set piece is laid, while the end of the road is still the end of the
            // landing floor.
            m_filler.PlaceDashPads(m_track.EndPosition - m_paver.RowSpacing);
            yield return LaySetPiece(setPiece);
        }
        // The landing floor already lies past touchdown, so position bars no hole here.
        yield return LayOrdinaryRoad(touchdown, firstGapPosition: touchdown);
    }

    /// <summary>Comes before anything is laid.</summary>
    public IEnumerator Begin()
    {
        // A fresh paver forgets the last hole and goes back to straight floor after a battle.
        m_paver = new(m_track, m_rng, m_pace);
        return m_filler.StartSection(m_track.TrackZoneIndex);
    }

    /// <summary>Lays one template at the end of the road and fills it.</summary>
    public IEnumerator LayTemplate(GameplayTemplate template, float difficulty, bool mayBend = false)
    {
        // Takes the gap enemies from the same difficulty as the check in LayOrdinaryRoad, so the
        // template becomes as long as was reckoned there.
        var laid = new LaidTemplate(template, m_track.EndPosition, GapEnemiesAt(difficulty));
        // The floor comes first, as it notes the row distances that the filler needs.
        yield return m_paver.LayFloorOf(laid, mayBend);
        yield return m_filler.Fill(laid);
    }

    /// <summary>A loop, corkscrew or sweep with a line of rings.</summary>
    IEnumerator LaySetPiece(PieceType type)
    {
        float start = m_track.EndPosition;
        yield return m_paver.Lay(type);
        yield return HangRings(GameplayTemplate.Group.SetPiece, start);
    }

    /// <summary>Over road that lies already, and cut off where it ends.</summary>
    IEnumerator HangRings(GameplayTemplate.Group group, float start)
    {
        if (m_picker.Pick(group, Difficulty.GetDifficultyAt(start), _ => true) is not { } rings)
            yield break;

        var laid = new LaidTemplate(rings, start, default);
        laid.AddRows(rings.Rows.Count, start, m_paver.RowSpacing);
        // Rows beyond the road would hang over nothing, so the road must be laid before this is
        // called.
        laid.RowDistances.RemoveAll(distance => distance >= m_track.EndPosition);
        yield return m_filler.Fill(laid);
    }

    // The glide covers exactly the rest of one spline, so the air is one segment.
    IEnumerator BeginInTheAir(float emptyAir)
    {
        yield return Begin();
        yield return m_paver.Lay(PieceType.EmptyAir, MathF.Max(ShortestAir, emptyAir));
    }

    IEnumerator LayTutorial()
    {
        TutorialSystem tutorial = TutorialSystem.instance()!;
        IEnumerable<GameplayTemplate> lessons = GameplayTemplateDatabase.Instance.InGroup(GameplayTemplate.Group.Tutorial)
            .Skip(tutorial.getStartTemplateIndexForSection(tutorial.CurrentSection))
            .Take(tutorial.getTemplateCountForSection(tutorial.CurrentSection));
        foreach (GameplayTemplate lesson in lessons)
            yield return LayTemplate(lesson, difficulty: 0);
    }

    IEnumerator LayOrdinaryRoad(float sectionStart, float firstGapPosition)
    {
        // Keeps room for the approach. At a speed of 40, 30 seconds make 1200; less 12 rows of 8,
        // templates must end by 1104.
        float limit = sectionStart + Parameters.SectionLengthAt(m_track.BuiltForSpeed) - Parameters.ApproachRows * m_paver.RowSpacing;
        while (true)
        {
            float start = m_track.EndPosition;
            float difficulty = Difficulty.GetDifficultyAt(start);
            GapEnemies enemies = GapEnemiesAt(difficulty);
            // With a last hole ending at 500 and 130 to keep free, a template starting at 600 may
            // have none, one at 630 may.
            bool mayHaveGap = start >= firstGapPosition && start - m_paver.EndOfLastGap >= Parameters.MinGapFreeLength;
            if (m_picker.PickNext(difficulty, mayHaveGap, template => start + m_paver.LengthOf(template, enemies) <= limit) is not { } next)
                break;
            yield return LayTemplate(next, difficulty, mayBend: true);
        }
        // The boss draw happens here, before the approach is laid; the lanes are planned later, in
        // LaySprings.
        yield return LayApproach(PlanSprings());
    }

    IEnumerator LayApproach(Func<Track.Lane, GameplayTemplateGenerator.SpringPlan> planFor)
    {
        float row = m_paver.RowSpacing, start = m_track.EndPosition;
        yield return m_paver.LayStraight((Parameters.ApproachRows - RowsOfSpringsPiece) * row);
        // Hung before the springs piece exists, so the cut at the road's end keeps these rings off
        // it.
        if (!TutorialSystem.IsTeaching)
            yield return HangRings(GameplayTemplate.Group.Approach, start);
        yield return LaySprings(RowsOfSpringsPiece * row, springsAt: row / 2, planFor);
    }

    IEnumerator LaySprings(float length, float springsAt, Func<Track.Lane, GameplayTemplateGenerator.SpringPlan> planFor)
    {
        // Worked out before laying, which moves EndPosition past the springs and the run-out.
        float distance = m_track.EndPosition + springsAt;
        yield return m_paver.Lay(PieceType.Springs, length + Parameters.RunOutLength);
        m_filler.PlaceSprings(distance, planFor);
        yield return m_pace.EndStep();
    }

    GapEnemies GapEnemiesAt(float difficulty) => new(GameplayTemplateParameters.Instance.GetGapEnemyCount(difficulty), m_track.BuiltForSpeed);
}
