/*
 * Wraps a Type and hands name and flags on to its GetMethod, which gives null when nothing
 * matches.
 */
using System.Reflection;

namespace Farlane.Game;

public readonly struct MPType(Type type)
{
    public MethodInfo? GetMethod(string name, BindingFlags flags) => type.GetMethod(name, flags);
}
