namespace Farlane.Tests;

public class TrackSceneryTest
{
    readonly NoWindow m_window = new();
    readonly ZoneGallery m_gallery;

    public TrackSceneryTest()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles("build", Installation.Content), Window = m_window, Log = line => Assert.True(line.How == LogLine.Weight.Info, line.Text) }));
        Scenes.Load("gallery_zones");
        Loop.Step();
        m_gallery = Scenes.Find<ZoneGallery>()!;
    }

    [Fact]
    public void Pavement_is_drawn_under_every_lane_that_has_floor_and_under_no_other()
    {
        m_gallery.Speed = 0;
        foreach (TrackSegment segment in TrackGenerator.Instance.Segments)
        {
            m_gallery.Position = segment.TrackPosition;
            Loop.Step();
            foreach (Track.Lane lane in Enum.GetValues<Track.Lane>())
            {
                bool hasFloor = segment.ZoneIndex != TrackDatabase.NoZone && !segment.IsMissingLane(lane);
                foreach (float share in (ReadOnlySpan<float>)[.02f, .47f, .98f])
                    Assert.True(hasFloor == IsPaved(segment.GetSpline(lane).GetTransform(share * segment.GetSpline(lane).Length)), $"{segment.Object.Name}, {lane} lane at {share}");
            }
        }
    }

    [Fact]
    public void Where_the_land_beside_the_road_goes_down_an_islet_stands_whole_or_not_at_all()
    {
        Mesh[] islets =
        [
            .. Enumerable.Range(0, 18).SelectMany(slice => Assets.Load<SceneObject>($"world/grass/bank_{slice}").GetAll<Islet>(Reach.AllChildren).ToArray())
                .Select(islet => islet.Get<SceneryMesh>(Reach.AllChildren)!.Mesh),
        ];
        int seen = 0;
        m_gallery.Speed = 0;
        foreach (TrackSegment segment in TrackGenerator.Instance.Segments)
        {
            m_gallery.Position = segment.TrackPosition;
            Loop.Step();
            foreach (DrawList.Item item in m_window.Drawn!.Items)
                foreach (Mesh islet in islets)
                    for (int first = 0; first <= item.Mesh.Vertices.Length - islet.Vertices.Length; first++)
                    {
                        ReadOnlySpan<Vertex> drawn = item.Mesh.Vertices.Slice(first, islet.Vertices.Length);
                        if (!IsSame(drawn, islet.Vertices))
                            continue;
                        seen++;
                        for (int corner = 0; corner < drawn.Length; corner++)
                            Assert.Equal(islet.Vertices[corner].Position.Y, drawn[corner].Position.Y, .01f);
                    }
        }
        Assert.NotEqual(0, seen);
    }

    [Fact]
    public void Flying_along_the_road_allocates_nothing()
    {
        m_gallery.Show("ombrik", DayNightController.TimeOfDay.night);
        m_gallery.Speed = 240;
        Fly();

        Assert.Equal(0, Heap.BytesOf(Fly));
    }

    void Fly()
    {
        m_gallery.Position = 0;
        for (int frame = 0; frame < 400; frame++)
            Loop.Step();
    }

    /// <summary>Wherever it stands: paint and slope of each corner stay.</summary>
    static bool IsSame(ReadOnlySpan<Vertex> drawn, ReadOnlySpan<Vertex> islet)
    {
        for (int i = 0; i < islet.Length; i++)
            if (drawn[i].Colour != islet[i].Colour || MathF.Abs(drawn[i].Normal.Y - islet[i].Normal.Y) > .001f)
                return false;
        return true;
    }

    bool IsPaved(LightweightTransform point)
    {
        foreach (DrawList.Item item in m_window.Drawn!.Items)
        {
            if (!item.Material.Name.EndsWith("pavement"))
                continue;
            Vector3 Corner(int index) => Vector3.Transform(item.Mesh.Vertices[item.Mesh.Triangles[index]].Position, m_window.Drawn.Matrices[item.First]) - point.Location;
            for (int i = 0; i < item.Mesh.Triangles.Length; i += 3)
                if (IsUnderfoot(Corner(i), Corner(i + 1), Corner(i + 2), point.Up))
                    return true;
        }
        return false;
    }

    /// <summary>The triangle faces up and holds the origin, but for a hand's breadth of height.</summary>
    static bool IsUnderfoot(Vector3 a, Vector3 b, Vector3 c, Vector3 up)
    {
        float Share(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(from, to), up);
        (float ofA, float ofB, float ofC) = (Share(b, c), Share(c, a), Share(a, b));
        return MathF.Min(ofA, MathF.Min(ofB, ofC)) >= -.001f && (a * ofA + b * ofB + c * ofC).Length() < .2f * (ofA + ofB + ofC);
    }
}
