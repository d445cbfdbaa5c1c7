namespace Farlane.Sdks;

/// <summary>Which rows of a worldwide board of the games service are wanted. Ranks begin at 1.</summary>
public sealed record GamesBoard(string Id, int FromRank, int Count);
