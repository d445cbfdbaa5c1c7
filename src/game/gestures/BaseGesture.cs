namespace Farlane.Game;

/// <summary>
/// What all gestures share: each listens to the <see cref="FingerControl"/> and tells its targets what it has recognised, by a message
/// such as "GestureTap" whose argument is the gesture itself.
/// </summary>
public abstract class BaseGesture : Component
{
    /// <summary>Stands for a distance that was not given.</summary>
    const float NoDistance = float.MinValue;

    protected static readonly Box emptyBounds = default;

    static readonly List<Hit> s_hits = [];
    static int baseId;

    /// <summary>Who gets the messages; its own object when empty.</summary>
    [Authored] public SceneObject?[] targetMessageObjects = [];
    [Authored] public Camera? alternateCamera;

    /// <summary>The object that the gesture is about; its own collider when empty.</summary>
    [Authored] public Collider? targetCollider;

    /// <summary>A finger is only over the target when nothing lies before it.</summary>
    [Authored] public bool topColliderOnly;

    // Of the gesture that was reported last.
    public Finger? finger;
    public Finger[] fingers = [];
    public int fingerCount;

    protected Camera? theCamera;

    int? myId;
    bool added;
    bool ignoreGesture;
    bool activeChange = true;
    int activeCount;

    public enum FingerLocation
    {
        Over,
        Always,
        NotOver,
        AtLeastOneOver,
    }

    public enum FingerCountRestriction
    {
        Any,
        One,
        Two,
        Three,
        Four,
        Five,
        OneOrTwo,
        OneOrTwoOrThree,
        TwoOrThree,
    }

    public enum XYRestriction
    {
        AllDirections,
        XDirecton,
        YDirection,
    }

    public bool IsGestureIgnored => ignoreGesture;

    protected static FingerControl fingerControl => FingerControl.Factory()!;

    /// <summary>Null without a target collider, or when that is gone.</summary>
    protected Transform? Target => targetCollider.Exists ? targetCollider.Transform : null;

    static IEnumerable<Finger> FingersDown => fingerControl.fingers.Where(tracked => tracked.isDown);

    protected override void Wake()
    {
        if (targetMessageObjects is [] or [null])
            targetMessageObjects = [Object];
        targetCollider ??= Get<Collider>();
    }

    protected override void Start()
    {
        initialize();
        AddGesture();
    }

    /// <summary>The tracker goes with the object that it was added to; the gestures that are left then need a new one.</summary>
    protected override void LateStep() => NeedTracker();

    protected override void OnDestroyed() => RemoveGesture();

    /// <summary>Begins to listen. Overrides call the base first. Enabled twice, it hears everything twice.</summary>
    public virtual void EnableGesture()
    {
        FingerControl._delegateIsDownInternal += GestureIsDown;
        ClearIgnoreGesture();
    }

    public virtual void DisableGesture() => FingerControl._delegateIsDownInternal -= GestureIsDown;

    public void StartGesture() => EnableGesture();

    public void EndGesture() => DisableGesture();

    public void IgnoreGesture() => ignoreGesture = true;

    public void ClearIgnoreGesture() => ignoreGesture = false;

    public string getId() => $"{Object.Name}-{myId}";

    public void AddGesture()
    {
        if (added)
            return;
        added = true;
        FingerControl.AddGesture(this);
    }

    public void RemoveGesture()
    {
        if (!added)
            return;
        added = false;
        FingerControl.RemoveGesture(this);
    }

    /// <summary>How many fingers are down.</summary>
    public int ActiveCount()
    {
        if (activeChange)
            activeCount = FingersDown.Count();
        activeChange = false;
        return activeCount;
    }

    public static bool FingerCountGood(int fingerCount, FingerCountRestriction restrictFingerCount) => restrictFingerCount switch
    {
        FingerCountRestriction.Any => true,
        FingerCountRestriction.OneOrTwo => fingerCount is 1 or 2,
        FingerCountRestriction.OneOrTwoOrThree => fingerCount is 1 or 2 or 3,
        FingerCountRestriction.TwoOrThree => fingerCount is 2 or 3,
        _ => fingerCount == (int)restrictFingerCount,
    };

    /// <summary>For all fingers that are down.</summary>
    public bool FingerActivated(FingerLocation fLocation) => fLocation switch
    {
        FingerLocation.Always => true,
        FingerLocation.AtLeastOneOver => FingersDown.Any(down => IsOnObject(down.position)),
        _ => FingersDown.All(down => FingerActivated(fLocation, down.position)),
    };

    public bool FingerActivated(FingerLocation fLocation, Vector2 position) => fLocation switch
    {
        FingerLocation.Always => true,
        FingerLocation.NotOver => !IsOnObject(position),
        _ => IsOnObject(position),
    };

    public bool IsOnObject(Vector2 pos)
    {
        if (Target is not { Object: var target } || theCamera is null)
            return false;
        Physics.CastAll(theCamera.RayThrough(pos), float.PositiveInfinity, Layers.All, s_hits);
        int place = s_hits.FindIndex(hit => hit.Collider.Object == target);
        return topColliderOnly ? place == 0 : place >= 0;
    }

    /// <summary>Without a distance: as far away as the target, or else on the plane z = 0.</summary>
    public Vector3 ScreenToWorldPosition(Vector2 screenPos, float dist = NoDistance)
    {
        if (theCamera is null)
            return Vector3.Zero;
        Ray ray = theCamera.RayThrough(screenPos);
        if (dist == NoDistance)
            dist = Target is { } target ? Vector3.Distance(ray.Origin, target.Position) : -ray.Origin.Z / ray.Direction.Z;
        return ray.At(dist);
    }

    /// <summary>The middle of the fingers that are down; with fewer than two, the given place.</summary>
    public Vector2 CalcPosForAllFingers(Vector2 fingerPos)
        => ActiveCount() < 2 ? fingerPos : FingersDown.Aggregate(Vector2.Zero, (sum, down) => sum + down.position) / ActiveCount();

    /// <summary>At the target's z.</summary>
    public Vector3 CalcWorldPosForAllFingers(Vector2 fingerPos)
    {
        Vector3 point = ScreenToWorldPosition(CalcPosForAllFingers(fingerPos));
        return point with { Z = Target?.Position.Z ?? point.Z };
    }

    /// <summary>Around the colliders of its object and all below; without any, around the renderers.</summary>
    public Box GetBounds()
    {
        if (!this.Exists)
            return emptyBounds;
        Box[] boxes = [.. Object.GetAll<Collider>(Reach.Children).ToArray().Select(collider => collider.Bounds)];
        if (boxes.Length == 0)
            boxes = [.. Object.GetAll<Renderer>(Reach.Children).ToArray().Select(renderer => renderer.Bounds)];
        return boxes.Length == 0 ? emptyBounds : boxes.Aggregate((all, box) => all.With(box));
    }

    protected void initialize()
    {
        myId ??= baseId++;
        NeedTracker();
        setCamera();
        ClearIgnoreGesture();
    }

    /// <summary>A receiver may destroy the gesture or another receiver: those that are gone hear and say no more.</summary>
    protected void GestureMessage(string gestureName)
    {
        fingerCount = ActiveCount();
        foreach (SceneObject? receiver in targetMessageObjects)
            if (this.Exists && receiver.Exists)
                receiver.Send(gestureName, this);
    }

    protected void SetFingers(Finger[] fingersIn, int count)
    {
        finger = fingersIn[0];
        fingers = [.. fingersIn.Take(count)];
    }

    /// <summary>Drops those that have lifted or vanished.</summary>
    protected static void CleanFingers(List<Finger> fingers) => fingers.RemoveAll(listed => !listed.isDown || !listed.SetState());

    void NeedTracker()
    {
        if (FingerControl.Factory().Exists)
            return;
        Object.Add<TouchScreenControl>();
        activeChange = true;
    }

    void setCamera() => theCamera ??= alternateCamera ?? Camera.Main;

    void GestureIsDown(Finger fingerIn, bool isDownIn) => activeChange = true;
}
