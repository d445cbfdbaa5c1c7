/*
 * Pairs a time kept as text, null until set, with a flag that starts out false.
 */
namespace Farlane.Game;

public sealed class DCTimeValidationSave
{
    public string? previousCheckTime;
    public bool trustedPreviousCheckTime;
}
