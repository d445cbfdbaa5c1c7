using System.Numerics;

namespace Farlane.Characters;

/// <summary>A place that the game looks up by name. A particle effect may sit there.</summary>
public sealed record Spot(string Name, Piece Parent, Vector3 Place, string? Effect = null);
