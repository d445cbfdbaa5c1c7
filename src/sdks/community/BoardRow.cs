namespace Farlane.Sdks;

/// <param name="Position">0 is the first place.</param>
public sealed record BoardRow(string PlayerId, string? DisplayName, string? AvatarUrl, int Position, int Value);
