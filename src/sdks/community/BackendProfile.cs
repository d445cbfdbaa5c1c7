namespace Farlane.Sdks;

/// <summary>A player as the game backend knows them. A new one has neither name nor avatar.</summary>
public sealed record BackendProfile(string PlayerId, string? DisplayName, string? AvatarUrl);
