namespace Farlane.Window;

/// <summary>There is no screen or no OpenGL to show a window on. The message is one line for the player.</summary>
public sealed class NoDisplayException(string message) : Exception(message);
