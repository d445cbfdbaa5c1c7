namespace Farlane.Game;

/// <summary>Stands in: an enemy.</summary>
public sealed class Enemy : Hazard
{
    public enum Kill
    {
        Rolling,
        Homing,
        Diving,
        Dashing,
        Other,
    }

    public TrackEntity.Kind Kind { get; set; }
    public Spline? CurrentSpline { get; set; }
    public float TrackDistance { get; set; }
    public bool IsAttackable { get; set; }
    public bool IsAttackableFromAir => true;
    public bool IsSlowdownTarget => true;
    public float NearRange => 4.5f;
    public List<PlayerStats.StatNames> JumpStats { get; } = [];

    public Track.Lane GetLane() => Track.Lane.Middle;
    public Vector3 GetTargetPosition() => Transform.Position;
    public void BeginAttack() { }
}
