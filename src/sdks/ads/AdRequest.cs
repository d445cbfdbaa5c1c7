namespace Farlane.Sdks;

/// <summary>What a network is told about the player when it is asked for an advert.</summary>
public readonly record struct AdRequest(bool IsMale, DateTime? Birthday, bool ChildDirected);
