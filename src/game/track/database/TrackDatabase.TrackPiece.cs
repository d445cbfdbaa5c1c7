namespace Farlane.Game;

public sealed partial class TrackDatabase
{
    /// <summary>Where the camera of a set piece stands and what it looks at, in piece space, when the runner has come so far.</summary>
    public readonly record struct CameraGate(float Distance, Vector3 Position, Vector3 Aim, Vector3 WidePosition, Vector3 WideAim);

    /// <summary>A kind of segment: either bent, with a shape, or a straight that is laid in any length.</summary>
    public sealed record TrackPiece(string Name, PieceType PieceType)
    {
        public int ZoneIndex { get; init; } = NoZone;

        /// <summary>What a segment made of it is called: "grs_curve_left_30".</summary>
        public string ObjectName { get; init; } = Name;

        public float MinLength { get; init; }
        public float MaxLength { get; init; }

        /// <summary>Left, middle and right; null for a straight.</summary>
        public IReadOnlyList<SplineShape>? LaneShapes { get; init; }

        public LaneSet MissingLanes { get; init; }
        public float Weight { get; init; } = 1;
        public TrackAction.Action? TrackAction { get; init; }
        public IReadOnlyList<CameraGate> CameraKeyframes { get; init; } = [];

        /// <summary>The keyframe from which the follow camera takes over again.</summary>
        public int StartTransitionFrame { get; init; }

        /// <summary>The middle lane; null for a straight.</summary>
        public SplineShape? Shape => LaneShapes?[(int)Track.Lane.Middle];

        public bool StandsIn(int zone) => ZoneIndex == zone || ZoneIndex == NoZone;
    }
}
