namespace Farlane.Game;

/// <summary>Stands in: the game-backend service, to which nobody is logged in.</summary>
public static class PlayFabManager
{
    public static string? ID => null;
}
