namespace Farlane.Game;

/// <summary>Arrows of light in the floor. They are decoration and do nothing to the runner.</summary>
public sealed class DashPad : SpawnableObject
{
    protected override void OnSpawned() => Get<Collider>()?.Enabled = false;
}
