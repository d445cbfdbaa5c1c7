/*
 * Passes messages to the engine's log at info level; LogUsefulNotes sends two fixed lines through
 * PushMessage.
 */
namespace Farlane.Game;

/// <summary>Notes for the engine's log.</summary>
public sealed class JXDebugOutput : Component
{
    public static void PushMessage(string message) => Log.Info(message);

    public static void LogUsefulNotes()
    {
        PushMessage("# WP8_USE_BETA_STORE = FALSE ");
        PushMessage("# WINDOWS_USE_XML_STORE = FALSE ");
    }
}
