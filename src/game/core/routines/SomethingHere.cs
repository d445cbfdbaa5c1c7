namespace Farlane.Game;

/// <summary>Lets routines run on an object that has no component of its own.</summary>
public sealed class SomethingHere : Component;
