namespace Farlane.Game;

public sealed class TobbinAnimationControl : ThrownOutAnimationControl;
