namespace Farlane.Sdks;

/// <param name="Version">Counts the resets of the board.</param>
/// <param name="NextReset">Null for a board that is never reset.</param>
public sealed record BoardPage(BoardRow[] Rows, int Version, DateTime? NextReset);
