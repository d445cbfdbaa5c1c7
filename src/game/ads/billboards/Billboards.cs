namespace Farlane.Game;

/// <summary>Draws hoardings beside the road, left and right in turn. Where the network has no picture, none stands.</summary>
public sealed class Billboards : Component
{
    /// <summary>A board keeps this far from the ends of its segment, where gates stand.</summary>
    const float Clearance = 8;

    [Authored] Mesh m_frame = null!;
    [Authored] Material m_frameMaterial = null!;
    [Authored] Material m_posterMaterial = null!;

    /// <summary>The middle of the poster on the frame, and its size.</summary>
    [Authored] Vector3 m_posterPlace;
    [Authored] Vector2 m_posterSize;

    /// <summary>Metres of road from one to the next.</summary>
    [Authored] float m_spacing = 400;
    [Authored] float m_fromMiddle = 4;

    /// <summary>One for each side, since two boards may be in sight at once.</summary>
    Material[] m_posters = [];

    protected override void Wake() => m_posters = [m_posterMaterial.Copy(), m_posterMaterial.Copy()];

    protected override void LateStep()
    {
        if (FrameplayManager.Instance is not { IsValid: true } || TrackGenerator.Instance is not { Exists: true } track || Heights.IsCameraAboveClouds)
            return;
        foreach (TrackSegment segment in track.Segments)
        {
            int number = BoardsBefore(segment.TrackPosition);
            if (number == BoardsBefore(segment.NextSegment?.TrackPosition ?? segment.EndPosition) || !CanCarry(segment))
                continue;
            float along = (number + .5f) * m_spacing - segment.TrackPosition;
            DrawBoard(segment, Math.Clamp(along, Clearance, segment.Length - Clearance), number);
        }
    }

    /// <summary>Not behind a gap or a flight, where runner and camera may be as high as the board.</summary>
    static bool CanCarry(TrackSegment segment)
        => TrackScenery.CanBeSpanned(segment)
            && segment.Length >= 2 * Clearance
            && segment.PreviousSegment is not ({ MissingLanes: LaneSet.All } or { ZoneIndex: TrackDatabase.NoZone });

    /// <summary>The first stands half a spacing from the start.</summary>
    int BoardsBefore(float position) => (int)(position / m_spacing + .5f);

    void DrawBoard(TrackSegment segment, float along, int number)
    {
        float side = number % 2 == 0 ? 1 : -1;
        LightweightTransform road = segment.MiddleSpline.GetTransform(along);

        // Upright, however the road slopes.
        Matrix4x4 world = Matrix4x4.CreateTranslation(side * m_fromMiddle, 0, 0)
            * Matrix4x4.CreateRotationY(MathF.Atan2(road.Forwards.X, road.Forwards.Z))
            * Matrix4x4.CreateTranslation(road.Location);
        bool isInSight = Camera.Main is { } camera && Vector3.Distance(camera.Transform.Position, world.Translation) < Heights.Sight;
        if (!isInSight || FrameplayManager.PictureFor(number) is not { } picture)
            return;
        Material poster = m_posters[number % 2];
        poster.Set("pattern", picture);
        Matrix4x4 onFrame = Matrix4x4.CreateScale(new Vector3(m_posterSize / 2, 1)) * Matrix4x4.CreateTranslation(m_posterPlace);
        Draw.Mesh(m_frame, m_frameMaterial, Matrix4x4.CreateRotationY(side > 0 ? 0 : MathF.PI) * world);
        Draw.Mesh(Primitives.Square, poster, onFrame * world);
    }
}
