namespace Farlane.Playtest;

/// <summary>Measures how the camera frames runner and road in each kind of moment. Shares are per cent of the window's height.</summary>
sealed class Framing : IPassenger
{
    const float RunnerHeight = 1.8f;
    const float FarAway = 10000;
    const double SecondsOfAftermath = 1;

    // Slower than this the lanes must be seen for longer ahead.
    const float StartSpeeds = 33;

    readonly SortedDictionary<string, Moment> m_moments = [];

    string m_lastEvent = "";
    double m_lastEventAt = double.NegativeInfinity;

    public void BeforeFrame(Session session)
    {
        if (GameState.GetMode() != GameState.Mode.Game || Kestro.Tracker is not { } runner || Camera.Main is not { } camera)
            return;
        if (NameMoment(runner, session.Seconds) is not { } name)
            return;
        if (!m_moments.TryGetValue(name, out Moment? moment))
            m_moments[name] = moment = new Moment();

        Transform body = Kestro.MeshTransform!;
        Vector3 feet = camera.ToScreen(body.Position);
        Vector3 ears = camera.ToScreen(body.Position + body.Up * RunnerHeight);
        Vector3 horizon = camera.ToScreen(camera.Transform.Position + Vector3.Normalize(camera.Transform.Forward with { Y = 0 }) * FarAway);
        moment.RunnerShares.Add(100 * Vector2.Distance(feet.AsVector2(), ears.AsVector2()) / Screen.Height);
        moment.SkyShares.Add(100 * (1 - horizon.Y / Screen.Height));
        if (!IsInPicture(feet) || !IsInPicture(ears))
            moment.RunnerCutOff++;
        if (!AreLanesInPicture(runner, camera))
            moment.LanesCutOff++;
    }

    public void Write(Report report)
    {
        foreach ((string name, Moment moment) in m_moments)
            report.Value(name, new
            {
                frames = moment.RunnerShares.Count,
                runner = Median(moment.RunnerShares),
                smallestRunner = MathF.Round(moment.RunnerShares.Min(), 1),
                sky = Median(moment.SkyShares),
                framesRunnerCutOff = moment.RunnerCutOff,
                framesLanesCutOff = moment.LanesCutOff,
            });
    }

    static float Median(List<float> values) => MathF.Round(values.Order().ElementAt(values.Count / 2), 1);

    static bool IsInPicture(Vector3 pixel) => pixel is { Z: > 0, X: >= 0, Y: >= 0 } && pixel.X <= Screen.Width && pixel.Y <= Screen.Height;

    static bool AreLanesInPicture(KestroSplineTracker runner, Camera camera)
    {
        float speed = runner.getPhysics().IdealSpeed;
        float ahead = runner.TrackPosition + speed * (speed < StartSpeeds ? 1.5f : 1);
        if (runner.Track.GetSegmentAt(ahead) is not { } segment || TrackDatabase.IsSetPiece(segment.Template.PieceType))
            return true;
        return IsInPicture(At(Track.Lane.Left)) && IsInPicture(At(Track.Lane.Right));

        Vector3 At(Track.Lane lane) => camera.ToScreen(segment.GetLaneTransform(lane, ahead - segment.TrackPosition).Location);
    }

    static string? EventOf(KestroSplineTracker runner) => runner.InternalMotionState.CurrentState switch
    {
        MotionSpringState => "flight",
        MotionFallState => "fall",
        MotionDeathState or MotionSplatState => "crash",
        MotionAttackState or MotionPostAttackState => "strike",
        _ when runner.GetIsOnSetPiece() => runner.CurrentSegment!.Template.Name,
        _ => null,
    };

    /// <summary>Null during the opening, which has a camera of its own.</summary>
    string? NameMoment(KestroSplineTracker runner, double now)
    {
        if (EventOf(runner) is { } happening)
        {
            m_lastEvent = happening;
            m_lastEventAt = now;
            return happening;
        }
        if (now - m_lastEventAt < SecondsOfAftermath)
            return $"after {m_lastEvent}";
        if (runner.TrackPosition < runner.Track.GenerationParams.FirstTemplatePosition)
            return null;
        return runner.getPhysics().IdealSpeed < StartSpeeds ? "road at start speed" : "road, faster";
    }

    sealed class Moment
    {
        public List<float> RunnerShares { get; } = [];
        public List<float> SkyShares { get; } = [];
        public int RunnerCutOff { get; set; }
        public int LanesCutOff { get; set; }
    }
}
