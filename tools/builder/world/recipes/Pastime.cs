namespace Farlane.World;

/// <summary>What the figures on the far islands do; the names are those of the game's animator triggers.</summary>
public enum Pastime { Dancing, Wave, ChaseFront, ChaseBehind }
