namespace Farlane.Game;

/// <summary>Stands in: the game-mode machine.</summary>
public sealed class GameState : MonoSingleton<GameState>
{
    static Mode s_mode;

    public enum Mode
    {
        Undefined,
        Menu,
        Game,
        PauseMenu,
    }

    public static bool IsAvailable => Instance.Exists;
    public static float TimeInGame => (float)Time.Now;

    public static Mode GetMode() => s_mode;
    public static Mode GetNextMode() => s_mode;
    public static void RequestMode(Mode mode) => EventDispatch.GenerateEvent("StartGameState", s_mode = mode);
    public static void RequestReset(Mode resetState) => RequestMode(resetState);
    public static void RequestGameOver(bool bAllowRespawn) => RequestMode(Mode.PauseMenu);
}
