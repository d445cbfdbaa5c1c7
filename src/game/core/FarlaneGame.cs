namespace Farlane.Game;

/// <summary>The game as the engine wants to know it.</summary>
public static class FarlaneGame
{
    public static Setup Setup(Doors? doors = null) => new()
    {
        Game = typeof(FarlaneGame).Assembly,
        Doors = doors ?? new Doors(),
        FrameOrder = FrameOrder.Table,
        Layers = GameLayers.ByName,
    };
}
