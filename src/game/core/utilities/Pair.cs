/*
 * A value of two parts that compares by its contents and can be taken apart like a tuple.
 */
namespace Farlane.Game;

public readonly record struct Pair<TFirst, TSecond>(TFirst First, TSecond Second);
