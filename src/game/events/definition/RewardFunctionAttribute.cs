namespace Farlane.Game;

/// <summary>
/// Lets an event's file name this method as "FunctionCall_Name". It is public, takes a <see cref="RewardArgs"/> and belongs to a
/// component beside the <see cref="FestiveEventManager"/>. A download can call no other.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RewardFunctionAttribute : Attribute;
