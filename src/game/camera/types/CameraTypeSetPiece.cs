namespace Farlane.Game;

/// <summary>
/// Films a loop or a corkscrew from the keyframes of its segment: as far as the runner is between two gates, the camera is between
/// their two poses.
/// </summary>
public sealed partial class CameraTypeSetPiece : CameraType
{
    const float HandBackBlend = .5f, LookAtDistance = 10;

    const float ChestHeight = 1.2f;

    /// <summary>Metres above and below his chest that stay in the picture, however near he is.</summary>
    const float BodyRoom = 1.2f;

    /// <summary>
    /// How near the runner's chest may come to the edges of the picture, as shares of the way there from its middle. His wings need room at
    /// the sides.
    /// </summary>
    static readonly Vector2 s_mostOffCentre = new(.4f, .6f);

    [Authored] float m_splineStepping = .05f;
    [Authored] float m_splineResolution = .2f;
    [Authored] float m_introSmoothing = .2f;

    /// <summary>The entry, then the gate of each keyframe. Stretch n lies between gates n and n + 1.</summary>
    readonly List<Transform> m_kestroGates = [];

    /// <summary>The camera's pose at each gate: places as the entry sees them, rotations as the world does.</summary>
    readonly List<LightweightTransform> m_poses = [];

    /// <summary>One for each stretch, and some left over from longer set pieces.</summary>
    readonly List<SubSpline> m_cameraSpline = [];

    int m_stretch, m_handBackStretch;
    bool m_finished;

    public override string Name => "SetPieceCam";

    /// <param name="startTranstionFrame">The keyframe behind whose gate the follow camera takes over again.</param>
    public void ActivateSetPiece(Transform entryTransform, IReadOnlyList<TrackSegment.CameraKeyframe> cameraKeyframes, int startTranstionFrame)
    {
        Transform main = CameraTypeMain.Instance.Transform;
        Cleanup();
        AddGate(entryTransform, new LightweightTransform(main));
        for (int i = 0; i < cameraKeyframes.Count; i++)
            AddGate(cameraKeyframes[i].KestroGate, cameraKeyframes[i].CameraTransform);
        for (int stretch = 0; stretch < cameraKeyframes.Count; stretch++)
        {
            if (stretch == m_cameraSpline.Count)
                m_cameraSpline.Add(new SubSpline());
            m_cameraSpline[stretch].Lay(m_poses, stretch, m_splineStepping, m_splineResolution);
        }
        Transform.Place(main.Position, main.Rotation);
        (m_stretch, m_handBackStretch, m_finished) = (0, startTranstionFrame + 1, false);
        BehindCamera.Instance.SetActiveCamera(this, m_introSmoothing);
    }

    public void Cleanup()
    {
        m_kestroGates.Clear();
        m_poses.Clear();
    }

    public float FindTargetSpeed() => Kestro.Tracker.Exists ? Kestro.Tracker.Speed : 0;

    protected override void Wake() => Object.Active = false;

    protected override void LateStep()
    {
        if (m_kestroGates is not [var entry, _, ..] || Kestro.MeshTransform is not { } mesh)
            return;
        if (!entry.Exists)
        {
            Cleanup();
            return;
        }
        (int nearest, float share) = NearestStretch(mesh.Position);
        m_stretch = Math.Max(m_stretch, nearest);
        LightweightTransform pose = m_cameraSpline[m_stretch][share];
        Transform.Place(entry.ToWorld(pose.Location) + WayBeyondLastGate(mesh.Position), pose.Orientation);

        // What is seen is smoothed, and by then he is a little further on.
        Vector3 chest = mesh.Position + mesh.Up * ChestHeight + mesh.Forward * CameraTypeMain.Instance.LagBehind(FindTargetSpeed());
        CachedLookAt = Transform.Position + (pose.Forwards + LeanTowards(chest, pose)) * LookAtDistance;
        if (m_finished || m_stretch < m_handBackStretch)
            return;
        m_finished = true;
        BehindCamera.Instance.ResetToGameCamera(HandBackBlend);
    }

    /// <summary>An upright window is too narrow for the outer lanes of a loop or a corkscrew, so the camera turns after whoever runs there.</summary>
    Vector3 LeanTowards(Vector3 runner, in LightweightTransform pose)
    {
        Vector3 way = runner - Transform.Position;
        float ahead = MathF.Max(1, Vector3.Dot(way, pose.Forwards));
        way /= ahead;
        float edge = MathF.Tan(float.DegreesToRadians(Properties.FOVInThisWindow) / 2);
        Vector2 free = new Vector2(edge * Screen.Width / Screen.Height, edge) * s_mostOffCentre;
        free.Y = Math.Clamp(edge - BodyRoom / ahead, 0, free.Y);
        return pose.Right * Beyond(free.X, Vector3.Dot(way, pose.Right)) + pose.Up * Beyond(free.Y, Vector3.Dot(way, pose.Up));

        static float Beyond(float free, float aside) => aside - Math.Clamp(aside, -free, free);
    }

    /// <summary>The blend back to the follow camera lasts longer than the set piece. Meanwhile it keeps pace, or it would pull the picture back.</summary>
    Vector3 WayBeyondLastGate(Vector3 runner)
    {
        if (m_stretch < m_kestroGates.Count - 2)
            return Vector3.Zero;
        Vector3 gate = m_kestroGates[^1].Position;
        Vector3 ahead = Vector3.Normalize(gate - m_kestroGates[^2].Position);
        return ahead * Math.Max(0, Vector3.Dot(runner - gate, ahead));
    }

    void AddGate(Transform gate, LightweightTransform pose)
    {
        m_kestroGates.Add(gate);
        m_poses.Add(pose with { Location = m_kestroGates[0].ToLocal(pose.Location) });
    }

    (int Stretch, float Share) NearestStretch(Vector3 runner)
    {
        (int, float) best = default;
        float bestError = float.MaxValue;
        for (int stretch = 0; stretch + 1 < m_kestroGates.Count; stretch++)
        {
            Vector3 start = m_kestroGates[stretch].Position, way = m_kestroGates[stretch + 1].Position - start;
            float length = way.Length();
            (float distance, float error) = Utils.CalculateClosestPoint(start, way / length, length, runner);
            if (error < bestError)
                (best, bestError) = ((stretch, distance / length), error);
        }
        return best;
    }
}
