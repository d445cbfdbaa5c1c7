namespace Farlane.Game;

// What only loops, corkscrews and sweeps have: something to ride, and the stations of a camera.
public sealed partial class TrackSegment
{
    /// <summary>Metres of road, for an upright and for a wide window.</summary>
    static readonly Vector2 s_rollsAheadBy = new(7, 5);

    /// <summary>When the runner passes the gate, the camera is at the marker. The marker looks away from what the camera sees.</summary>
    public readonly record struct CameraKeyframe(Transform KestroGate, Transform Marker)
    {
        public LightweightTransform CameraTransform => new(Marker.Position, Maths.LookRotation(-Marker.Forward, Marker.Up));
    }

    public List<CameraKeyframe> CameraKeyframes { get; } = [];

    void FitSetPiece()
    {
        if (Template.TrackAction is { } action)
            Object.Add<TrackAction>().TrackActionCurrent = action;

        for (int i = 0; i < Template.CameraKeyframes.Count; i++)
            CameraKeyframes.Add(MakeKeyframe(Template.CameraKeyframes[i]));
    }

    void StripSetPiece()
    {
        Get<TrackAction>()?.Destroy();
        CameraKeyframes.Clear();
    }

    CameraKeyframe MakeKeyframe(TrackDatabase.CameraGate gate)
    {
        Transform runnerGate = AddFitting("Camera gate").Transform;
        MiddleSpline.GetTransform(gate.Distance).ApplyTo(runnerGate);

        float width = WindowShape.Pick(Vector2.UnitY);
        Vector3 place = Vector3.Lerp(gate.Position, gate.WidePosition, width), aim = Vector3.Lerp(gate.Aim, gate.WideAim, width);

        Transform marker = AddFitting("Camera marker").Transform;
        marker.LocalPosition = place;
        marker.LocalRotation = Maths.LookRotation(place - aim, UpAt(gate.Distance));
        return new(runnerGate, marker);
    }

    /// <summary>
    /// A loop is filmed from its side, with the horizon level. In a corkscrew the camera turns over with the road, ahead of the runner, or
    /// the road behind the exit would lie on its side. It gains over half of the piece, so that the picture turns evenly.
    /// </summary>
    Vector3 UpAt(float distance)
    {
        if (Template.PieceType == TrackDatabase.PieceType.SetPieceLoop)
            return Vector3.UnitY;

        float length = MiddleSpline.Length;
        float ahead = Math.Min(length - distance, WindowShape.Pick(s_rollsAheadBy) * Maths.SmoothStep(length * .15f, length * .7f, distance));
        return MiddleSpline.GetLocalTransform(distance + ahead).Up;
    }
}
