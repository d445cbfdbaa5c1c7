namespace Farlane.Game;

public enum Direction_2D { Forwards, Right, Backwards, Left }
