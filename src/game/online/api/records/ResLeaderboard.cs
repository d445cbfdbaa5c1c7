namespace Farlane.Game;

public sealed class ResLeaderboard : ISecureRes;
