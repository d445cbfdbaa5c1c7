using System.Reflection;
using System.Runtime.CompilerServices;

namespace Farlane.Engine;

/// <summary>Pays ahead of time for what the runtime would do at a first use, in the middle of some frame.</summary>
public static class WarmUp
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Compiles all methods of these assemblies, but for generic ones, on another thread.</summary>
    public static Task Code(params Assembly[] assemblies) => Task.Factory.StartNew(() =>
    {
        foreach (Type type in assemblies.SelectMany(assembly => assembly.GetTypes()).Where(type => !type.ContainsGenericParameters))
            foreach (MethodBase method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                if (!method.ContainsGenericParameters && method.GetMethodBody() is not null)
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }, TaskCreationOptions.LongRunning);

    /// <summary>Finds out which messages the components of a branch answer.</summary>
    public static void Messages(SceneObject branch)
    {
        foreach (Component component in branch.GetAll<Component>(Reach.AllChildren))
            _ = component.Kind.Receivers;
    }
}
