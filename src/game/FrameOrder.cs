namespace Farlane.Game;

/// <summary>
/// Who takes the first turn in a frame, and who the last. A class stands where its nearest listed base stands;
/// <see cref="Component"/> is everybody else, the engine's clip players among them.
/// </summary>
public static class FrameOrder
{
    public static IReadOnlyList<Type> Table =>
    [
        // Before the dialogs: else the Escape that closes one would leave the page below it too.
        typeof(MenuStack),

        typeof(KestroController),
        typeof(KestroSplineTracker),

        // What the runner has just taken is told, then shown, then counted.
        typeof(RingStreak),
        typeof(RingRender),
        typeof(RingStorage),
        typeof(ScoreTracker),
        typeof(PlayerStats),

        typeof(Component),

        // Each reads what the one before it has placed.
        typeof(CameraType),
        typeof(CameraTypeMain),
        typeof(CameraWobble),
        typeof(FollowsRunner),
        typeof(HudContent_TrajectoryParticles),

        // The world is drawn round the camera, so all that moves one comes before.
        typeof(SceneryToggles),
        typeof(PlatformLighting),
        typeof(Daylight),
        typeof(BackgroundScenicsConfiguration),
        typeof(TrackScenery),
        typeof(SceneryPart),
        typeof(TerrainAdaptive),
        typeof(WaterConfiguration),
        typeof(BuildReef),
        typeof(CloudSea),
        typeof(ShaderWarmup),
    ];
}
