namespace Farlane.Game;

/// <summary>Stands in: the boss of the battle.</summary>
public sealed class Boss : MonoSingleton<Boss>
{
    public static Boss? GetInstance() => Instance;

    public BossAttack? AttackPhase() => Get<BossAttack>();
}
