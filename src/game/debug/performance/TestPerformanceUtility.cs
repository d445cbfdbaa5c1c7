/*
 * Offers two independent helpers: AddRingData collects ring places in one static store, and
 * ExportCombineMesh groups renderers by material and lets Combine join each group into a single
 * mesh.
 */
namespace Farlane.Game;

/// <summary>Records rings and merges meshes for measurements. Nothing is written to a file.</summary>
public static class TestPerformanceUtility
{
    public static FakeRingDataStorage? FakeRingData { get; private set; }

    public static void AddRingData(Vector3 position, Quaternion orientation)
    {
        // Made on the first ring, so FakeRingData stays null until one is recorded; later rings
        // add to the same store.
        FakeRingData ??= new FakeRingDataStorage();
        FakeRingData.ListRingDatas.Add(new FakeRingDataStorage.RingData { Position = position, Orientation = orientation });
    }

    /// <summary>One mesh in world space for each material. Objects that draw no mesh are skipped.</summary>
    public static Dictionary<Material, Mesh> ExportCombineMesh(IEnumerable<SceneObject> objects) => objects
        .Select(thing => thing.Get<MeshRenderer>())
        .OfType<MeshRenderer>()
        .Where(renderer => renderer is { Mesh: not null, SharedMaterial: not null })
        .GroupBy(renderer => renderer.SharedMaterial!)
        .ToDictionary(group => group.Key, Combine);

    static Mesh Combine(IEnumerable<MeshRenderer> renderers)
    {
        List<Vertex> vertices = [];
        List<int> triangles = [];
        foreach (MeshRenderer renderer in renderers)
        {
            // Indices count from the start of their own mesh, so they are shifted by the vertices
            // already gathered: after a mesh of 4, corner 2 becomes 6. This has to run before this
            // mesh's vertices are added.
            foreach (int corner in renderer.Mesh!.Triangles)
                triangles.Add(vertices.Count + corner);
            Matrix4x4 world = renderer.Transform.World;
            // Normals are turned without the translation, then brought back to length 1, because a
            // scaled transform changes their length.
            foreach (Vertex vertex in renderer.Mesh.Vertices)
                vertices.Add(vertex with
                {
                    Position = Vector3.Transform(vertex.Position, world),
                    Normal = Vector3.Normalize(Vector3.TransformNormal(vertex.Normal, world)),
                });
        }
        var combined = new Mesh();
        combined.Set([.. vertices], [.. triangles]);
        return combined;
    }
}
