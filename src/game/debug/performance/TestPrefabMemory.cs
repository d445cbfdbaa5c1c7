namespace Farlane.Game;

/// <summary>Makes and destroys pieces of road on request, for watching the memory that they take and give back.</summary>
public sealed class TestPrefabMemory : Component
{
    [Authored] List<StoreSegment> ListStoreSegments = [];

    /// <summary>From one piece to the next, so that each can be seen.</summary>
    [Authored] Vector3 m_spacing;

    readonly List<SceneObject> listInstance = [];

    public int Count => listInstance.Count;

    public void InstanceRandomPrefab()
    {
        if (ListStoreSegments.Count == 0)
            return;
        List<SceneObject> templates = ListStoreSegments[Chance.Below(ListStoreSegments.Count)].ListStoreTrackSegments;
        SceneObject instance = templates[Chance.Below(templates.Count)].Copy(Object);
        instance.Transform.LocalPosition = m_spacing * Count;
        listInstance.Add(instance);
    }

    public void RemoveAllPrefab()
    {
        listInstance.ForEach(instance => instance.Destroy());
        listInstance.Clear();
    }
}
