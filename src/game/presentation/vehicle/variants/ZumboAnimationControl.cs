namespace Farlane.Game;

public sealed class ZumboAnimationControl : ThrownOutAnimationControl;
