using System.Numerics;
using Farlane.Characters;

namespace Farlane.Builder;

static class ModelWriter
{
    public static void StiffMesh(this Output to, string name, Model model) => to.Mesh(name, Corners(model), model.Indices);

    public static void SkinnedMesh(this Output to, string name, Model model)
        => to.Mesh(name, Corners(model), model.Indices, Rest(Enum.GetValues<Bone>().Select(bone => model.Skeleton[bone])), Skin(model));

    /// <summary>With joints that all rest at its middle.</summary>
    public static void JointedMesh(this Output to, string name, Model model, int joints)
        => to.Mesh(name, Corners(model), model.Indices, Rest(Enumerable.Repeat(Vector3.Zero, joints)), Skin(model));

    /// <param name="farFrom">Metres from the camera, for the mesh in its own size.</param>
    /// <param name="joints">Where they are at rest; none in a stiff mesh.</param>
    public static void NearAndFarMesh(this Output to, string name, Model near, Model far, float farFrom, IEnumerable<Vector3> joints)
    {
        Matrix4x4[] rest = Rest(joints);
        using BinaryWriter file = to.Open($"meshes/{name}.mesh");
        Write(near);
        file.Write(farFrom);
        Write(far);

        void Write(Model model) => Output.WriteMesh(file, Corners(model), model.Indices, rest, rest.Length > 0 ? Skin(model) : []);
    }

    static Matrix4x4[] Rest(IEnumerable<Vector3> joints) => [.. joints.Select(place => Matrix4x4.CreateTranslation(-place))];

    static (uint Joints, Vector4 Weights)[] Skin(Model model)
        => [.. model.Joints.Select(four => (uint)(four.A | four.B << 8 | four.C << 16 | four.D << 24)).Zip(model.Weights)];

    static Corner[] Corners(Model model) => [.. model.Positions.Select((place, i)
        => new Corner(place, 0, model.Normals[i], new(model.Finish[i].X, model.Finish[i].Z), new(model.Colours[i], model.Finish[i].Y)))];
}
