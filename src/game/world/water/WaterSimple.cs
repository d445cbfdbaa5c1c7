namespace Farlane.Game;

/// <summary>Makes its water a part of the world that holds the track.</summary>
public sealed class WaterSimple : Component
{
    protected override void Wake() => WorldCollector.MarkAsMovable(Object);
}
