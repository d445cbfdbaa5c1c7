/*
 * Turns the hazard cells of a row into objects and enters them into the index. FillObstacles
 * gathers equal walls into one width, ChooseObstacle picks a template for it, and PlaceObstacles
 * sets as many copies as the width needs. Ground enemies are placed cell by cell, whereas FillGap
 * handles a whole gap at once and spaces its enemies by the measures in GapEnemies. Where a
 * generator or a fitting template is lacking, the place stays empty.
 */
using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

// Walls, mines, spikes and enemies.
public sealed partial class GameplayTemplateGenerator
{
    const Kind Obstacles = Walls | Kind.Mine | Kind.SpikePit;

    static Type ClassOf(Kind kind) => kind switch
    {
        Kind.Mine => typeof(ObstacleMine),
        Kind.SpikePit => typeof(ObstacleLurvo),
        _ => typeof(Wall),
    };

    /// <summary>
    /// Mines and spike pits take the last case, so their templates must be marked as jumpable and
    /// nothing else.
    /// </summary>
    static Obstacle.GameplayType WaysPast(Kind kind) => kind switch
    {
        Kind.SolidWall => 0,
        Kind.TallWall => Obstacle.GameplayType.RollUnderOrThrough,
        Kind.MedWall => Obstacle.GameplayType.JumpOver | Obstacle.GameplayType.RollUnderOrThrough,
        _ => Obstacle.GameplayType.JumpOver,
    };

    /// <summary>
    /// A preference, not a filter: if nothing meets the first condition, the second decides alone.
    /// </summary>
    static List<Obstacle> Prefer(List<Obstacle> all, Predicate<Obstacle> wanted, Predicate<Obstacle> otherwise)
        => all.FindAll(all.Exists(wanted) ? wanted : otherwise);

    // Equal walls side by side are one wish for a wide one.
    void FillObstacles(TemplateRow row, float distance)
    {
        for (var first = Track.Lane.Left; first <= Track.Lane.Right;)
        {
            Kind kind = row[first].Low;
            int width = 1;
            // Three equal walls give one width of 3; two equal ones and a different third give 2,
            // then 1. Mines and spike pits keep a width of 1.
            while ((kind & Walls) != 0 && first + width <= Track.Lane.Right && row[first + width].Low == kind)
                width++;
            if ((kind & Obstacles) != 0)
                PlaceObstacles(kind, distance, first, width);
            first += width;
        }
    }

    void PlaceObstacles(Kind kind, float distance, Track.Lane first, int width)
    {
        if (ChooseObstacle(kind, width, track.GetSegmentAt(distance)!.ZoneIndex) is not { } template)
            return;

        // ChooseObstacle returns a template as wide as the wish or one lane wide, so the span
        // always divides the width: a wish of 3 becomes one object or three.
        int span = template.NumLanesOccupied;
        for (Track.Lane lane = first; lane < first + width; lane += span)
        {
            Spot centre = SpotAt(distance, lane + span / 2);
            // The midpoint of the outer lanes centres an even span too: two lanes wide, it stands
            // between them, while its spline is that of the right one.
            LightweightTransform between = LightweightTransform.Lerp(SpotAt(distance, lane).Transform, SpotAt(distance, lane + span - 1).Transform, 0.5f);
            SceneObject? placed = m_obstacles!.GenerateObstacle(template.Object, between, track, centre.Spline);

            // One object, but an entity in each of its lanes: that is where queries look for it.
            for (int i = 0; i < span; i++)
                Enter(placed, kind, centre with { Lane = lane + i });
        }
    }

    Obstacle? ChooseObstacle(Kind kind, int width, int zone)
    {
        if (m_obstacles?.Pool is not { } pool)
            return null;

        List<Obstacle> fitting = [.. pool.Templates.Select(template => template.Get<Obstacle>()).OfType<Obstacle>()];
        fitting.RemoveAll(obstacle => !ClassOf(kind).IsInstanceOfType(obstacle) || !obstacle.IsExactlyGameplayType((uint)WaysPast(kind)));
        // Class and ways past are strict, width comes next and zone last. A template of the right
        // width from another zone therefore beats a single-lane one from this zone.
        fitting = Prefer(fitting, obstacle => obstacle.NumLanesOccupied == width, obstacle => obstacle.NumLanesOccupied == 1);
        fitting = Prefer(fitting, obstacle => obstacle.WorksOnAnyZone || obstacle.ZoneIndex == zone, _ => true);
        return fitting.Count == 0 ? null : fitting[rng.Next(fitting.Count)];
    }

    void PlaceGroundEnemy(Enemy.Direction direction, Spot spot)
    {
        bool patrols = direction is Enemy.Direction.ToPlayersLeft or Enemy.Direction.ToPlayersRight;
        // The direction decides the kind; whatever is not a sideways direction becomes a
        // stationary enemy.
        Kind kind = patrols ? Kind.MultiLanePatrolEnemy : Kind.InPlacePatrolEnemy;
        Enter(m_enemies?.GenerateEnemy(kind, spot.Transform.Turned(180), track, spot.Spline, patrols ? direction : Enemy.Direction.Stationary, spot.Distance), kind, spot);
    }

    void FillGap(TrackSegment gap, GapEnemies enemies)
    {
        TutorialSystem? tutorial = TutorialSystem.instance();
        tutorial?.NotifySkorrinGap(gap.TrackPosition);
        TutorialObstacle? edge = tutorial?.NotifyObstacle(new TrackEntity(Kind.GapStart, Track.Lane.Middle), gap.TrackPosition, m_templateName, null);

        for (int i = 0; i < enemies.Count; i++)
        {
            // At speed 20 three enemies stand 10, 21 and 32 past the edge. Each looks up its own
            // segment, since the later ones may lie beyond the first.
            Spot spot = SpotAt(gap.TrackPosition + enemies.DistanceFromEdge(i), Track.Lane.Middle);
            Enemy.Direction direction = i % 2 == 0 ? Enemy.Direction.ToPlayersLeft : Enemy.Direction.ToPlayersRight;
            SceneObject? placed = m_enemies?.GenerateEnemy(Kind.GapEnemy, spot.Transform, track, spot.Spline, direction, spot.Distance);
            if (placed?.Get<GapEnemy>() is { } leaper)
            {
                leaper.TriggerRange = enemies.TriggerRange;
                leaper.IsLastInGap = i == enemies.Count - 1;
            }
            Enter(placed, Kind.GapEnemy, spot, edge);
        }
    }
}
