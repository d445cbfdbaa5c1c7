namespace Farlane.Game;

/// <summary>Says what missions are good for.</summary>
public sealed class Dialog_MissionIncentives : DialogRoot;
