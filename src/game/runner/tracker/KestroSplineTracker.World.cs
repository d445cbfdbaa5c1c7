namespace Farlane.Game;

// "World" holds the track and all that is laid anew with it; "YOnlyWorld" is far scenery that goes along with the runner.
public sealed partial class KestroSplineTracker
{
    public const string RootObjectName = "World";
    public const string YOnlyRootObjectName = "YOnlyWorld";

    static Transform? s_worldTransform;
    static Transform? s_movableOnlyInYWorldTransform;

    public float HeightAboveLowGround => Transform.Position.Y - (s_worldTransform?.Position.Y ?? 0);

    public static Transform? FindRootTransform() => s_worldTransform;

    public static Transform? FindYOnlyRootTransform() => s_movableOnlyInYWorldTransform;

    /// <summary>Moves the runner by minus the delta; the world stays where it is.</summary>
    public void UpdateWorldWithDelta(Vector3 frameDelta)
    {
        Transform.Position -= frameDelta;
        s_movableOnlyInYWorldTransform?.Position = Transform.Position with { Y = 0 };
    }

    static Transform CreateWorldTransform(Transform? current, string name, IEnumerable<SceneObject> potentialChildren)
    {
        SceneObject container = current.Exists ? current.Object : new SceneObject(name);
        container.Transform.Place(Vector3.Zero, Quaternion.Identity);
        while (container.Children.Count > 0)
            container.Children[0].MoveTo(null);
        foreach (SceneObject child in potentialChildren)
            child.MoveTo(container);
        return container.Transform;
    }

    static void BuildWorld() => s_worldTransform = CreateWorldTransform(s_worldTransform, RootObjectName, WorldCollector.FindAllMovableGameObjects());

    static void BuildYOnlyWorld() =>
        s_movableOnlyInYWorldTransform = CreateWorldTransform(s_movableOnlyInYWorldTransform, YOnlyRootObjectName, WorldCollector.FindAllMovableOnlyInYGameObjects());

    static void AdoptNewMovables()
    {
        if (!WorldCollector.IsRescanRequired)
            return;
        foreach (SceneObject movable in WorldCollector.FindAllWhitelistedGameObjects())
            if (movable.Parent != s_worldTransform!.Object)
                movable.MoveTo(s_worldTransform.Object);
    }

    void Event_MainMenuActive() => BuildYOnlyWorld();

    /// <summary>The next track lies at its zone's height and begins in the direction in which he flies.</summary>
    void PrepareWorldFor(int zoneIndex)
    {
        s_worldTransform!.Position = Vector3.UnitY * Track.Database.Zones[zoneIndex].HeightOffset;
        Track.Transform.Rotation = Maths.Around(Vector3.UnitY, Transform.Angles.Y);
    }
}
