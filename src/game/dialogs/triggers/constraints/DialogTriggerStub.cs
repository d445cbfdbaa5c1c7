namespace Farlane.Game;

/// <summary>Always passes. It has no name by which a controller or the server could put it in force.</summary>
public sealed class DialogTriggerStub : DialogTriggerBase;
