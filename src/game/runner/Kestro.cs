/*
 * Keeps static references to the runner's parts and passes on its movement and strafe events.
 * Initialise finds the top object and must run before FixupKestro, which searches below it for
 * components, model and bones; Clear drops the components, the model's root and the bones.
 * Movement listeners sit in a list that fireMovementEvent copies and then calls in the order of
 * their adding, while strafing goes through a plain event.
 */
namespace Farlane.Game;

/// <summary>Where everybody finds the runner. What belongs to the courier's model is empty while none is loaded.</summary>
public static class Kestro
{
    // Every enemy comes and goes here, and a plain event would allocate each time.
    static readonly List<OnMovementDelegate> s_movementListeners = new(256);
    static readonly List<OnMovementDelegate> s_listenersOfThisStep = new(256);

    public delegate void OnMovementDelegate(KestroSplineTracker.MovementInfo info);

    public delegate void OnStrafeDelegate(SplineTracker newSplineTracker);

    /// <summary>Once in each frame in which the runner is on a track.</summary>
    public static event OnMovementDelegate OnMovementCallback
    {
        // A listener added twice is called twice, and one removal takes out one of the two.
        add => s_movementListeners.Add(value);
        remove => s_movementListeners.Remove(value);
    }

    /// <summary>The runner's lane tracker has been put on another spline.</summary>
    public static event OnStrafeDelegate? OnStrafeCallback;

    /// <summary>
    /// Null until it is first set, by Initialise for one, though the type does not say so.
    /// </summary>
    public static SceneObject TopLevelKestro { get; set; } = null!;
    public static KestroHandling Handling { get; set; } = null!;

    public static KestroSplineTracker? Tracker { get; set; }
    public static KestroController? Controller { get; set; }
    public static MotionMonitor? MotionMonitor { get; set; }
    public static KestroMenuAnimationsControl? MenuAnimationControl { get; set; }
    public static KestroAnimationControl? AnimationControl { get; set; }
    public static KestroAudioControl? AudioControl { get; set; }
    public static KestroRenderManager? RenderManager { get; set; }
    public static ParticleControllerScript? ParticleController { get; set; }

    /// <summary>The root of the courier's model.</summary>
    public static Transform? Transform { get; set; }

    public static Transform? MeshTransform { get; set; }
    public static Transform? LookAtTransform { get; set; }
    public static Transform? DroneTransform { get; set; }
    public static Transform? CommonParent { get; set; }
    public static SceneObject? ScoreAnchor { get; set; }
    public static Dictionary<string, Transform>? Bones { get; set; }

    public static void Initialise()
    {
        // A top object that still exists is kept. If there is none and no object bears the tag,
        // the call throws, and Handling is not set.
        if (!TopLevelKestro.Exists)
            TopLevelKestro = Scenes.FindTagged(Tags.TopLevelKestro) ?? throw new ContentError("No object is tagged TopLevelKestro");
        Handling = TopLevelKestro.Need<KestroHandling>(Reach.AllChildren);
    }

    /// <summary>Finds everything anew, after a courier's model was loaded.</summary>
    public static void FixupKestro()
    {
        // This and the parts after it become null if no component of the kind lies below the top
        // object, so callers have to check.
        Tracker = Part<KestroSplineTracker>();
        Controller = Part<KestroController>();
        MotionMonitor = Part<MotionMonitor>();
        MenuAnimationControl = Part<KestroMenuAnimationsControl>();
        AnimationControl = Part<KestroAnimationControl>();
        AudioControl = Part<KestroAudioControl>();
        RenderManager = Part<KestroRenderManager>();
        ParticleController = Part<ParticleControllerScript>();

        // Looked up by name first, so that one made by an earlier call is used again and not
        // doubled.
        CommonParent = (TopLevelKestro.Find("CommonParent") ?? new SceneObject("CommonParent", TopLevelKestro)).Transform;
        ScoreAnchor = Utils.FindTagInChildren(TopLevelKestro, Tags.KestroScoreAnchor);
        ScoreAnchor?.Active = false;
        FindModel();
    }

    /// <summary>
    /// Listeners, TopLevelKestro and Handling stay, so FixupKestro can fill the rest again without
    /// another Initialise.
    /// </summary>
    public static void Clear()
    {
        Tracker = null;
        Controller = null;
        MotionMonitor = null;
        MenuAnimationControl = null;
        AnimationControl = null;
        AudioControl = null;
        RenderManager = null;
        ParticleController = null;
        Transform = null;
        Bones = null;
    }

    public static void fireMovementEvent(KestroSplineTracker.MovementInfo info)
    {
        // The loop runs over a copy, since a listener may add or remove listeners while it is
        // called, and a change to the list in use would make the foreach throw. One removed during
        // this step is still called in it; one added waits for the next. A listener must not fire
        // this event itself, as that would change the copy under the loop.
        s_listenersOfThisStep.Clear();
        s_listenersOfThisStep.AddRange(s_movementListeners);
        foreach (OnMovementDelegate listener in s_listenersOfThisStep)
            listener(info);
    }

    public static void fireStrafeEvent(SplineTracker newSplineTracker) => OnStrafeCallback?.Invoke(newSplineTracker);

    static T? Part<T>() where T : Component => TopLevelKestro.Get<T>(Reach.AllChildren);

    static void FindModel()
    {
        SceneObject? model = Utils.FindTagInChildren(TopLevelKestro, Tags.CharacterImportRoot);
        SceneObject? mesh = Utils.FindTagInChildren(TopLevelKestro, Tags.CharacterMesh);
        Transform = model?.Transform;
        MeshTransform = mesh?.Transform;
        LookAtTransform = model?.Find("Mesh/LookAt")?.Transform;
        DroneTransform = model?.Find("ItemsCommon/DroneMotion/Drone")?.Transform;

        // Without a mesh or a bone root this stays an empty dictionary, so after a search a lookup
        // finds nothing but does not meet null.
        Bones = [];
        if (mesh is null || Utils.FindTagInChildren(mesh, Tags.BoneRoot) is not { } root)
            return;
        // Of several bones with the same name the first one found stays; Add would throw at the
        // second.
        foreach (Transform bone in root.GetAll<Transform>(Reach.AllChildren))
            Bones.TryAdd(bone.Object.Name, bone);
    }
}
