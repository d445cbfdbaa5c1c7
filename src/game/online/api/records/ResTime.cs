namespace Farlane.Game;

public sealed class ResTime : ISecureRes;
