namespace Farlane.Engine;

/// <summary>Where a moving shape first touches another.</summary>
/// <param name="Share">Of the way; 0 when they overlap from the start.</param>
/// <param name="Normal">Away from the one that is met.</param>
readonly record struct Meeting(float Share, Vector3 Point, Vector3 Normal);
