namespace Farlane.Tests;

/// <summary>The real game in a run at full speed, on a road that the test lays itself.</summary>
sealed class HandLaidRoad
{
    /// <summary>Lengths in metres: floor and gap in turn.</summary>
    public HandLaidRoad(params float[] stretches) : this(LaneSet.All, stretches) { }

    public HandLaidRoad(LaneSet missing, params float[] stretches)
    {
        Track track = TrackGenerator.Instance;
        Runner.OnTrackDestroyed();
        track.Clear();
        for (int i = 0; i < stretches.Length; i++)
            track.Append(i % 2 == 0 ? track.Database.GetPiece(TrackDatabase.PieceType.Straight, 0) : track.Database.GetGap(missing, 0), stretches[i]);
        EventDispatch.GenerateEvent("OnTrackGenerationComplete");
        EventDispatch.GenerateEvent("OnNewGameHudShown");
        Game.StepUntil(() => Runner.Speed >= Kestro.Handling.StartSpeed);
    }

    public BootedGame Game { get; } = BootedGame.InRun();
    public KestroSplineTracker Runner => Kestro.Tracker!;
    public MotionState? State => Runner.InternalMotionState.CurrentState;
    public Vector3 Position => Runner.Transform.Position;

    /// <summary>Down and up within one frame, which this steps.</summary>
    public void Strike(params Key[] keys)
    {
        foreach (Key key in keys)
        {
            Game.Window.Happen(new WindowEvent.KeyDown(key));
            Game.Window.Happen(new WindowEvent.KeyUp(key));
        }
        Game.Step();
    }

    public void RunTo(float trackPosition) => Game.StepUntil(() => Runner.TrackPosition >= trackPosition || Runner.IsDown);

    public void RunOut() => Game.StepUntil(() => State is MotionSprintState or MotionDeathState && Runner.StrafeHelper is null, seconds: 5);

    /// <summary>A hazard across all lanes whose touch has this outcome unless he is ghosted.</summary>
    public Bar Put(float trackPosition, CollisionResolver.ResolutionType outcome)
    {
        var thing = new SceneObject("Bar");
        thing.Transform.Position = new Vector3(0, 0.5f, trackPosition);
        BoxCollider box = thing.Add<BoxCollider>();
        (box.IsTrigger, box.Size) = (true, new Vector3(9, 1, 0.8f));
        Bar bar = thing.Add<Bar>();
        bar.CollisionResolver = new Rule(outcome);
        for (Track.Lane lane = Track.Lane.Left; lane <= Track.Lane.Right; lane++)
            Runner.Track.Info.Register(new TrackGameObject(thing, TrackEntity.Kind.ShortWall, lane), trackPosition);
        return bar;
    }

    public sealed class Bar : Hazard
    {
        public List<string> Heard { get; } = [];

        public override void OnKestroKill(KestroSplineTracker runner) => Heard.Add("killed him");

        public override void OnStumble(KestroSplineTracker runner) => Heard.Add("tripped him");

        public override void OnDeath(object[] onDeathParams) => Heard.Add(onDeathParams[1] is true ? "cleared" : "destroyed");
    }

    sealed class Rule(CollisionResolver.ResolutionType outcome) : CollisionResolver(outcome)
    {
        readonly ResolutionType m_outcome = outcome;

        public override void ProcessMotionState(MotionState? state, bool heldRings, bool ghosted) => Resolution = ghosted ? ResolutionType.Nothing : m_outcome;
    }
}
