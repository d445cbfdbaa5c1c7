using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Farlane.Builder;

/// <summary>Pieces of scenes and templates.</summary>
static class Markup
{
    public static XElement Object(string name, params object?[] content) => new("object", new XAttribute("name", name), content);

    public static XElement Part(string path, params object?[] content) => new("object", new XAttribute("path", path), content);

    public static XAttribute Set(string member, string value) => new(member, value);

    public static XAttribute Set(string member, IEnumerable<string> values) => new(member, string.Join(", ", values));

    public static XAttribute Set(string member, Vector3 value)
        => new(member, string.Create(CultureInfo.InvariantCulture, $"{value.X:0.#####} {value.Y:0.#####} {value.Z:0.#####}"));

    public static void Template(this Output to, string name, XElement template) => to.Text($"prefabs/{name}.xml", template + "\n");
}
