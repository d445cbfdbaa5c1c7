namespace Farlane.Game;

/// <summary>Stands in: the developers' switches.</summary>
public sealed class Cheats : MonoSingleton<Cheats>
{
    public bool AutoWinDanceGames { get; set; }
}
