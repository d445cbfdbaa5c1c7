/*
 * Builds the XML elements of templates: objects, components and copies of prefabs. Values at their
 * default, such as a zero position or a scale of 1, become null, and XElement skips null content,
 * so callers can pass what At answers straight on. Vectors are rounded to three places and written
 * in the invariant culture, whatever the machine's own.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Farlane.Builder;

/// <summary>The words of a template.</summary>
static class Xml
{
    public static XElement Object(string? name, params object?[] content) => new("object", name is null ? null : new XAttribute("name", name), content);

    /// <summary>A component or record; members that are null are left out.</summary>
    public static XElement Of(string type, params (string Name, object? Value)[] members)
        => new(type, members.Where(member => member.Value is not null).Select(member => new XAttribute(member.Name, member.Value!)));

    public static XElement Copy(string prefab, Vector3 position = default) => Object(null, new XAttribute("prefab", prefab), At(position));

    public static XAttribute? At(Vector3 position) => position == default ? null : new XAttribute("position", Text(position));

    public static XAttribute?[] At(in Matrix4x4 place)
    {
        if (!Matrix4x4.Decompose(place, out Vector3 scale, out Quaternion turn, out Vector3 position))
            throw new InvalidDataException($"{place} is no place");
        string angles = Text(AnglesOf(turn)), size = Text(scale);
        // The rounded texts are compared, not the numbers, so a scale of 1.0004 is left out as
        // well.
        return [At(position), angles == "0 0 0" ? null : new("rotation", angles), size == "1 1 1" ? null : new("scale", size)];
    }

    public static void Assemble(this Output to, string name, params object?[] content) => to.Template(name, Object(Path.GetFileName(name), content));

    static string Text(Vector3 numbers) => string.Create(CultureInfo.InvariantCulture, $"{Tidy(numbers.X)} {Tidy(numbers.Y)} {Tidy(numbers.Z)}");

    // Adding 0 takes the sign from a zero.
    static float Tidy(float number) => MathF.Round(number, 3) + 0f;

    /// <summary>Pitch, yaw, roll in degrees.</summary>
    static Vector3 AnglesOf(Quaternion q)
    {
        // Rounding can push the sine just past 1, where Asin gives NaN, hence the clamp. A quarter
        // turn about Y, with Y and W both 0.7071, gives a yaw of Atan2(1, 0), which is 90 degrees.
        float pitch = MathF.Asin(Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1));
        float yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
        float roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        return new Vector3(pitch, yaw, roll) * (180 / MathF.PI);
    }
}
