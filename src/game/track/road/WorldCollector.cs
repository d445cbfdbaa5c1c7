/*
 * Keeps a list of marked objects and joins it with the tagged ones on request; marking raises a
 * rescan flag that the next whitelist query lowers.
 */
namespace Farlane.Game;

/// <summary>Knows which objects move along when the world is shifted under the runner.</summary>
public static class WorldCollector
{
    static readonly List<SceneObject> s_whitelist = [];

    public static bool IsRescanRequired { get; private set; }

    public static void MarkAsMovable(SceneObject movable)
    {
        if (!s_whitelist.Contains(movable))
            s_whitelist.Add(movable);
        IsRescanRequired = true;
    }

    public static SceneObject[] FindAllWhitelistedGameObjects()
    {
        IsRescanRequired = false;
        // Destroyed objects leave the list only here, so it holds them until the next query.
        s_whitelist.RemoveAll(movable => !movable.Exists);
        return [.. s_whitelist];
    }

    /// <summary>
    /// Union returns an object once even if it is both marked and tagged.
    /// </summary>
    public static SceneObject[] FindAllMovableGameObjects() => [.. FindAllWhitelistedGameObjects().Union(Scenes.FindAllTagged(Tags.Movable))];

    public static SceneObject[] FindAllMovableOnlyInYGameObjects() => Scenes.FindAllTagged(Tags.MovableOnlyInY);
}
