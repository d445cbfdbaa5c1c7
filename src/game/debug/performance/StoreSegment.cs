namespace Farlane.Game;

/// <summary>The templates of road pieces that <see cref="TestPrefabMemory"/> draws from.</summary>
public sealed class StoreSegment
{
    [Authored] public List<SceneObject> ListStoreTrackSegments { get; set; } = [];
}
