namespace Farlane.Game;

/// <summary>Stands in: how the runner handles.</summary>
public sealed class KestroHandling : Component
{
    public float StrafeDuration => .3f;
}
