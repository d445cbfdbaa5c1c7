using System.Numerics;

namespace Farlane.Characters;

public sealed class Palette
{
    readonly Dictionary<string, Vector3> m_colours = [];

    public Palette(string file)
    {
        foreach (string line in File.ReadLines(file))
            if (line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var name, var code] && code[0] == '#')
                m_colours[name] = Parse(code);
    }

    public Vector3 this[string name] => name[0] == '#' ? Parse(name) : m_colours[name];

    public bool Knows(string name) => name.Length == 7 && name[0] == '#' || m_colours.ContainsKey(name);

    static Vector3 Parse(string code)
    {
        int rgb = Convert.ToInt32(code[1..], 16);
        return new Vector3(rgb >> 16, rgb >> 8 & 255, rgb & 255) / 255;
    }
}
