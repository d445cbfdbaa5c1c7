namespace Farlane.Game;

/// <summary>Stands in: the stage of a battle in which the runner hits back.</summary>
public sealed class BossAttack : Component
{
    public record struct BossAttackInfo(CartesianDir GestureDir);

    public bool AttackTimerActive => false;

    public float CurrentAttackTime() => .5f;

    public float CurrentRecoilTime() => .5f;

    public Transform CurrentTransform() => Transform;
}
