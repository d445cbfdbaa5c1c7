using static Farlane.Game.TrackEntity;

namespace Farlane.Game;

/// <summary>Puts on the road what a template asks for, and enters it into the index. One serves all sections of a run.</summary>
public sealed partial class GameplayTemplateGenerator(Track track, Random rng, BuildPace pace)
{
    const int RowsInOneStep = 8;
    const string DashPadsName = "dash pads";

    readonly EnemyGenerator? m_enemies = Find<EnemyGenerator>();
    readonly ObstacleGenerator? m_obstacles = Find<ObstacleGenerator>();
    readonly PowerupGenerator? m_powerups = Find<PowerupGenerator>();
    readonly MiscGenerator? m_misc = Find<MiscGenerator>();

    string m_templateName = "";

    /// <summary>A cell's place on the road.</summary>
    readonly record struct Spot(TrackSegment Segment, Track.Lane Lane, LightweightTransform Transform, float Distance)
    {
        public Spline Spline => Segment.GetSpline(Lane);
    }

    /// <summary>Templates are always drawn; the switch of the debug menu has no effect.</summary>
    public static bool IsOrderedGameplayEnabled
    {
        get => false;
        set { }
    }

    /// <summary>Takes back whatever is still out, and has the obstacles of the zone loaded.</summary>
    public IEnumerator StartSection(int zone)
    {
        m_lastPowerupSegment = null;
        yield return HDTextureLoader.ReplaceHDVariants(BundleManager.Tracks_BundleName, loadAsFastAsPossible: true, unregisterBundle: false);
        m_enemies?.OnStartGeneration();
        m_powerups?.OnStartGeneration();
        m_misc?.OnStartGeneration();
        if (m_obstacles is not null
            && CoroutineUtils.LaunchFunction(track, m_obstacles.OnStartGeneration(zone, !pace.IsAtOnce), !pace.IsAtOnce) is { IsRunning: true } loading)
            yield return loading;
    }

    public IEnumerator Fill(LaidTemplate laid)
    {
        m_templateName = laid.Template.Name;
        TutorialSystem.instance()?.NotifyTemplate(m_templateName, laid.Start);
        for (int i = 0; i < laid.RowDistances.Count; i++)
        {
            FillRow(laid.Template.Rows[i], laid.RowDistances[i], laid.GapEnemies);
            if ((i + 1) % RowsInOneStep == 0)
                yield return pace.EndStep();
        }
        HangRings(laid);
        yield return pace.EndStep();
    }

    /// <summary>One in each lane: they announce a set piece.</summary>
    public void PlaceDashPads(float distance)
    {
        m_templateName = DashPadsName;
        for (var lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            FillCell(new TemplateCell(Kind.DashPad), SpotAt(distance, lane));
    }

    /// <summary>They do not stay below the track: once a run begins they hang directly in the world.</summary>
    static T? Find<T>()
        where T : HazardGenerator
        => Scenes.Find<T>() is { Enabled: true } generator ? generator : null;

    void FillRow(TemplateRow row, float distance, GapEnemies gapEnemies)
    {
        if (row.HasGapEnemies)
        {
            FillGap(track.GetSegmentAt(distance)!, gapEnemies);
            return;
        }

        FillObstacles(row, distance);
        for (var lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            if (row[lane].Holds(~(Kind.Ring | Kind.Gap)))
                FillCell(row[lane], SpotAt(distance, lane));
        FillShoulder(row.OuterLeft, distance, Track.Lane.Left);
        FillShoulder(row.OuterRight, distance, Track.Lane.Right);
    }

    void FillShoulder(TemplateCell cell, float distance, Track.Lane beside)
    {
        if (cell.Low == Kind.None)
            return;

        Spot spot = SpotAt(distance, beside);
        if (cell.Holds(Kind.DistanceTV))
            PlaceDistanceSign(spot);
        else
            FillCell(cell, spot with { Transform = spot.Transform with { Location = spot.Transform.Location + spot.Transform.Right * Track.OffsetOf(beside) } });
    }

    void FillCell(TemplateCell cell, Spot spot)
    {
        if (cell.Holds(Kind.InPlacePatrolEnemy | Kind.MultiLanePatrolEnemy))
            PlaceGroundEnemy(cell.Direction, spot);
        else if (cell.Holds(TemplateCell.Finds))
            PlaceFind(cell, spot);
        else if (cell.Holds(Kind.DashPad))
            Enter(m_misc?.GenerateSpawnable(typeof(DashPad), spot.Transform, track, spot.Spline), Kind.DashPad, spot);
        else if (cell.Holds(Kind.Spring))
            PlaceSpring(new(SpringTV.Type.Random, track.TrackZoneIndex), spot);
    }

    // It faces away from the road when it is placed, and steps forwards onto the shoulder by itself.
    void PlaceDistanceSign(Spot spot)
    {
        DistanceTV? sign = m_misc?.GenerateSpawnable<DistanceTV>(spot.Transform.Turned(90), track, spot.Spline);
        sign?.SetDistanceValue((int)spot.Distance);
        Enter(sign?.Object, Kind.DistanceTV, spot);
    }

    Spot SpotAt(float distance, Track.Lane lane)
    {
        TrackSegment segment = track.GetSegmentAt(distance)!;
        return new(segment, lane, segment.GetLaneTransform(lane, distance - segment.TrackPosition), distance);
    }

    bool Enter(SceneObject? placed, Kind kind, Spot spot, TutorialObstacle? associated = null)
    {
        if (placed is null)
            return false;

        placed.MoveTo(spot.Segment.GetContainer(m_templateName));
        track.Info.Register(new TrackGameObject(placed, kind, spot.Lane), spot.Distance, m_templateName, associated);
        return true;
    }
}
