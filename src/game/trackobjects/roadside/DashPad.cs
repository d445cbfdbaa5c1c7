namespace Farlane.Game;

/// <summary>Arrows of light in the floor. They are decoration: nothing touches them.</summary>
public sealed class DashPad : SpawnableObject
{
    protected override void OnSpawned() => Get<Collider>()?.Enabled = false;
}
