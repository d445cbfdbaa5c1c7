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

    /// <summary>Starts the game in the world that <see cref="Loop.Start"/> has just made. Steps then take it to the menu.</summary>
    /// <param name="preloads">Reads behind the loading screen what a run would read at its first use: a longer start, and no stutter.</param>
    public static void Boot(bool preloads = false)
    {
        Preloading.IsWanted = preloads;
        Scenes.Load(SceneIdentifiers.Boot);
    }
}
