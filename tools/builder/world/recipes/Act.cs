namespace Farlane.World;

/// <summary>What keepers can do. In small letters these are the triggers of their state machines; left and right are their own.</summary>
public enum Act { Idle, Walk, Left, Right, Attack, Struck }
