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

    /// <summary>Draws a particle before the camera in this frame: a driver compiles a shader when something is first drawn with it.</summary>
    public static void Shader(Material material, Camera camera, bool isSkinned = false)
    {
        const float Particle = .0001f;
        Matrix4x4 ahead = Matrix4x4.CreateScale(Particle) * Matrix4x4.CreateTranslation(0, 0, 2 * camera.NearPlane);
        var square = new Mesh();
        square.Set(Primitives.Square.Vertices, Primitives.Square.Triangles);
        if (isSkinned)
            square.Bind(new Skin[square.Vertices.Length], [ahead]);
        DrawList.Current.Add(square, material, ahead * camera.Transform.World, layer: 0, isSkinned ? [camera.Transform] : null);
    }

    /// <summary>Finds out which messages the components of a branch answer.</summary>
    public static void Messages(SceneObject branch)
    {
        foreach (Component component in branch.GetAll<Component>(Reach.AllChildren))
            _ = component.Kind.Receivers;
    }
}
