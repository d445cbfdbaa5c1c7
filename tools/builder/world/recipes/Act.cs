namespace Farlane.World;

/// <summary>What a keeper can do. In small letters these are the triggers of its state machine; left and right are its own.</summary>
public enum Act { Idle, Walk, Left, Right, Attack, Leap, Struck }
