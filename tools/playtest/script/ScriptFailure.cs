namespace Farlane.Playtest;

/// <summary>A line cannot be done, or what it expects does not happen. The script ends there.</summary>
sealed class ScriptFailure(string problem) : Exception(problem);
