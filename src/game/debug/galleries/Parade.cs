/*
 * Lines up exhibits at even distances on a straight road and moves a walker from one to the next.
 * ShowZone rebuilds the road, the scenery and the exhibits with their names, while GoTo only moves
 * the walker. A change of zone therefore keeps the place in the row. Both take their distances
 * from PlaceOf.
 */
namespace Farlane.Game;

/// <summary>Everything that can stand on the road, one after the other, each under its name. Left and right choose the zone, up and down walk along.</summary>
public sealed class Parade : Component
{
    const float First = 30, Spacing = 24, SeenFrom = 3.5f, LowestTop = 1.8f, NameAbove = .7f;

    /// <summary>What the camera follows.</summary>
    [Authored] Transform m_walker = null!;
    [Authored] TextMesh m_name = null!;
    [Authored] List<Exhibit> m_exhibits = [];

    SceneObject? m_shown;
    int m_at;

    static Track Road => TrackGenerator.Instance;

    public void ShowZone(int zone)
    {
        Road.GenerationParams.FirstZoneIndex = Road.GenerationParams.TrackZoneIndex = zone;
        Road.Clear();
        // The count is one past the last index, so the road ends at least 200 beyond the place
        // that would follow the last exhibit.
        while (Road.EndPosition < PlaceOf(m_exhibits.Count) + 200)
            Road.Append(Road.Database.GetPiece(TrackDatabase.PieceType.Straight, zone), 80);
        EventDispatch.GenerateEvent("ResetTrackState");
        Need<TrackScenery>(Reach.Children).Dress();

        m_shown?.Destroy();
        m_shown = new SceneObject("Exhibits", Object);
        for (int i = 0; i < m_exhibits.Count; i++)
            Put(m_exhibits[i], Road.Database.Zones[zone].Name, PlaceOf(i));
    }

    public void GoTo(int exhibit)
    {
        // The walk stops at both ends instead of wrapping. There has to be at least one exhibit,
        // or the upper limit falls below the lower and Clamp throws.
        m_at = Math.Clamp(exhibit, 0, m_exhibits.Count - 1);
        // Exhibit 2 stands at 30 + 2 * 24 = 78, so the walker stops at 74.5.
        m_walker.Position = Vector3.UnitZ * (PlaceOf(m_at) - SeenFrom);
    }

    protected override void Start()
    {
        ShowZone(0);
        GoTo(0);
    }

    protected override void Step()
    {
        int zones = Road.Database.Zones.Count;
        // Left adds zones - 1, one step back without going below zero: with 4 zones, 0 becomes 3.
        if (Input.IsPressed(Key.Right) || Input.IsPressed(Key.Left))
            ShowZone((Road.TrackZoneIndex + (Input.IsPressed(Key.Right) ? 1 : zones - 1)) % zones);
        if (Input.IsPressed(Key.Up) || Input.IsPressed(Key.Down))
            GoTo(m_at + (Input.IsPressed(Key.Up) ? 1 : -1));
    }

    static float PlaceOf(int exhibit) => First + exhibit * Spacing;

    void Put(Exhibit exhibit, string zone, float distance)
    {
        SceneObject template = Assets.Load<SceneObject>(exhibit.Template.Replace("ZONE", zone));
        SceneObject thing = template.Copy(new Vector3(0, exhibit.Height, distance), Maths.Around(Vector3.UnitY, exhibit.Yaw), m_shown);
        // The name hangs at least 2.5 above the exhibit's height; only a mesh that reaches above
        // this first value lifts it further.
        float top = exhibit.Height + LowestTop;
        foreach (MeshRenderer renderer in thing.GetAll<MeshRenderer>(Reach.Children))
            top = MathF.Max(top, renderer.Bounds.High.Y);
        SceneObject name = m_name.Object.Copy(new Vector3(0, top + NameAbove, distance), Quaternion.Identity, m_shown);
        name.Need<TextMesh>().Content = exhibit.Name;
        name.Active = true;
    }

    public sealed class Exhibit
    {
        [Authored] public string Name { get; set; } = "";

        /// <summary>ZONE in it stands for the name of the zone that is shown.</summary>
        [Authored] public string Template { get; set; } = "";
        [Authored] public float Height { get; set; }
        [Authored] public float Yaw { get; set; }
    }
}
