using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

// What happens as the runner passes from segment to segment.
public sealed partial class TrackGenerator
{
    // Its middle lane stands for the segment: segments come again, splines never do.
    Spline? m_enteredLane;
    int m_zoneOfTraveller = TrackDatabase.NoZone;

    /// <summary>Whom the road is kept for in place of the runner, such as the camera of a gallery.</summary>
    public SplineTracker? Visitor { get; set; }

    float FurthestPosition
    {
        get
        {
            if (Visitor is not null)
                return CalculateTrackPositionOfTracker(Visitor);
            return Kestro.Tracker is { } runner ? MathF.Max(runner.MaxTrackPositionReached, runner.TrackPosition) : 0;
        }
    }

    public static (PlayerStats.StatNames Total, PlayerStats.StatNames Run)? VisitsOf(GameAnalytics.Zone zone) => zone switch
    {
        GameAnalytics.Zone.Grass => (GrassVisits_Total, GrassVisits_Run),
        GameAnalytics.Zone.Temple => (TempleVisits_Total, TempleVisits_Run),
        GameAnalytics.Zone.Beach => (BeachVisits_Total, BeachVisits_Run),
        GameAnalytics.Zone.Pendry_Zone => (PendryZoneVisits_Total, PendryZoneVisits_Run),
        _ => null,
    };

    // The report of a run counts its first zone itself.
    void Event_OnNewGameStarted()
    {
        m_zoneOfTraveller = CurrentZone;
        GameAnalytics.SetCurrentZone(Database.Zones[CurrentZone].Analytics);
    }

    // By looking, since lane changes, teleports and revives put the runner on a spline without telling it.
    void FollowTraveller()
    {
        if (TrackSegment.GetSegmentOfSpline(Visitor?.Target ?? Kestro.Tracker?.CurrentSpline) is not { } segment)
            return;

        if (segment.MiddleSpline != m_enteredLane)
            Enter(segment);

        // The tutorial rewinds, and needs the road behind; a boss's chase is filmed looking back.
        if (Segments[0].EndPosition <= segment.TrackPosition - GenerationParams.KeepBehind && !TutorialSystem.IsTeaching && !BossBattleSystem.Instance.Exists)
            RecycleOldest();
    }

    void Enter(TrackSegment segment)
    {
        m_enteredLane = segment.MiddleSpline;
        if (segment.CameraKeyframes.Count > 0)
            BehindCamera.Instance?.SetPieceCamera?.ActivateSetPiece(segment.MiddleSpline.Transform, segment.CameraKeyframes, segment.Template.StartTransitionFrame);
        if (segment.ZoneIndex != TrackDatabase.NoZone && segment.ZoneIndex != m_zoneOfTraveller)
            EnterZone(segment.ZoneIndex);
    }

    void EnterZone(int index)
    {
        m_zoneOfTraveller = index;
        GameAnalytics.Zone zone = Database.Zones[index].Analytics;
        if (VisitsOf(zone) is not { } visits)
            return;

        PlayerStats.IncreaseStat(visits.Total, 1);
        PlayerStats.IncreaseStat(visits.Run, 1);
        GameAnalytics.SetCurrentZone(zone);
    }
}
