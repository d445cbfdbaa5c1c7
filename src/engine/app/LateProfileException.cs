namespace Farlane.Engine;

/// <summary>
/// The player's files have come into sight only after the start: their folder was mounted, decrypted or opened to the game since. Nothing
/// may be written over them before they are read, so the game starts again.
/// </summary>
public sealed class LateProfileException() : IOException("The player's files have only now come into sight");
