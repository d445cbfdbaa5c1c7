namespace Farlane.Game;

public sealed class ResTracking : ISecureRes;
