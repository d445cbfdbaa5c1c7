using System.Numerics;
using Farlane.Characters;

namespace Farlane.Builder;

static class ModelWriter
{
    public static void StiffMesh(this Output to, string name, Model model) => to.Mesh(name, Corners(model), model.Indices);

    public static void SkinnedMesh(this Output to, string name, Model model)
        => to.SkinnedMesh(name, model, Enum.GetValues<Bone>().Select(bone => model.Skeleton[bone]));

    /// <param name="places">Where its joints are at rest.</param>
    public static void SkinnedMesh(this Output to, string name, Model model, IEnumerable<Vector3> places)
    {
        Matrix4x4[] rest = [.. places.Select(place => Matrix4x4.CreateTranslation(-place))];
        IEnumerable<uint> joints = model.Joints.Select(four => (uint)(four.A | four.B << 8 | four.C << 16 | four.D << 24));
        to.Mesh(name, Corners(model), model.Indices, rest, [.. joints.Zip(model.Weights)]);
    }

    static Corner[] Corners(Model model)
        => [.. model.Positions.Select((place, i) => new Corner(place, 0, model.Normals[i], model.Finish[i], new(model.Colours[i], model.Finish[i].Y)))];
}
