namespace Farlane.Game;

/// <summary>Exists in a development build only.</summary>
public sealed class Cheats : MonoSingleton<Cheats>
{
    /// <summary>The gestures of a spring enter themselves halfway through their time.</summary>
    public bool AutoWinDanceGames { get; set; }
}
