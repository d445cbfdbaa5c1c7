using System.Diagnostics.CodeAnalysis;

namespace Farlane.Game;

public static class QVStrings
{
    [return: NotNullIfNotNull(nameof(identifier))]
    public static string? PrepareIdentifier(string? identifier) => identifier?.TrimStart(' ').TrimEnd('\r', '\n', ' ').ToUpperInvariant();
}
