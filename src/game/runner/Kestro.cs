namespace Farlane.Game;

/// <summary>Stands in: the parts of the runner.</summary>
public static class Kestro
{
    public static KestroHandling Handling { get; set; } = null!;
    public static Transform? Transform { get; set; }
    public static KestroSplineTracker? Tracker { get; set; }
    public static KestroAnimationControl? AnimationControl { get; set; }
    public static KestroMenuAnimationsControl? MenuAnimationControl { get; set; }
    public static KestroAudioControl? AudioControl { get; set; }
    public static ParticleControllerScript? ParticleController { get; set; }
}
