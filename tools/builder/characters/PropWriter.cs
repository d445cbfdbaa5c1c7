using System.Numerics;
using System.Xml.Linq;
using Farlane.Characters;
using static Farlane.Builder.Markup;

namespace Farlane.Builder;

/// <summary>The template gear/NAME: an object for each part. What takes its owner's colour lies on a child "Paint".</summary>
static class PropWriter
{
    public static void Write(Output to, Prop prop) => to.Template($"gear/{prop.Name}", Object(prop.Name, PartsBelow(to, prop, null)));

    static IEnumerable<XElement> PartsBelow(Output to, Prop prop, Prop.Node? parent)
    {
        foreach (Prop.Node part in prop.Nodes.Where(part => part.Parent == parent))
        {
            string mesh = $"gear/{prop.Name}/{part.Name}";
            yield return Object(part.Name,
                Set("position", part.Pivot - (parent?.Pivot ?? Vector3.Zero)),
                part.Fixed is null ? null : Renderer(to, mesh, part.Fixed),
                part.Paint is null ? null : Object("Paint", Renderer(to, mesh + "Paint", part.Paint)),
                PartsBelow(to, prop, part));
        }
    }

    static XElement Renderer(Output to, string mesh, Model model)
    {
        to.StiffMesh(mesh, model);
        return new XElement("MeshRenderer", Set("mesh", mesh), Set("material", "gear"));
    }
}
