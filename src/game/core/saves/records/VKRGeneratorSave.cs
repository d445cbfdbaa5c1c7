/*
 * Plain counts and distances that start at 0, beside a text that is null until set.
 */
namespace Farlane.Game;

public sealed class VKRGeneratorSave
{
    public int numberOfVKRCollectedToday;
    public int numberOfVKRSpawnedToday;
    public float spawnMarkerDist;
    public float nextSpawnMarker;
    public string? today;
}
