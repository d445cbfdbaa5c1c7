namespace Farlane.Game;

/// <summary>Tobbin's vehicle bursts like Frolla's.</summary>
public sealed class TobbinCarAnimationControl : FrollaCarAnimationControl;
