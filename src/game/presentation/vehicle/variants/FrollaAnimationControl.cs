namespace Farlane.Game;

public sealed class FrollaAnimationControl : ThrownOutAnimationControl;
