/*
 * Compares dotted version numbers part by part as integers, so that 1.9.0 is Lower than 1.13.0,
 * which a comparison as text would get wrong.
 */
namespace Farlane.Game;

public static class VersionIdentifiers
{
    public const string Current = "1.13.0";

    public enum Components
    {
        Major,
        Minor,
        Point,
    }

    public enum VersionStatus
    {
        Equal,
        Higher,
        Lower,
    }

    /// <summary>
    /// Stricter than the comparison below: 1.13 fails here, yet compares as 1.13.0.
    /// </summary>
    public static bool IsValidVersionString(string? version)
        => version?.Split('.') is { Length: 3 } parts && parts.All(part => int.TryParse(part, out _));

    /// <summary>A component that is missing or unreadable counts as 0.</summary>
    public static VersionStatus CheckVersionNumbers(string versionToCheck, string expectedVersion, Components checkDepth = Components.Point)
    {
        // The enum's values serve as indexes into the split version: with a depth of Minor, 1.13.5
        // against 1.13.0 is Equal.
        for (int i = 0; i <= (int)checkDepth; i++)
        {
            int given = Component(versionToCheck, i), expected = Component(expectedVersion, i);
            if (given != expected)
                return given > expected ? VersionStatus.Higher : VersionStatus.Lower;
        }
        return VersionStatus.Equal;
    }

    static int Component(string version, int index) => int.TryParse(version.Split('.').ElementAtOrDefault(index), out int number) ? number : 0;
}
