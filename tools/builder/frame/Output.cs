using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Farlane.Builder;

/// <summary>Where one job puts its files, in the forms that the engine reads. Any thread may write.</summary>
public sealed class Output(string folder)
{
    readonly ConcurrentBag<string> m_files = [];

    public IEnumerable<string> Files => m_files.Distinct().Order(StringComparer.Ordinal);

    /// <summary>Begins a file by its whole name in the content: "clips/run.clip".</summary>
    public BinaryWriter Open(string file) => new(File.Create(Claim(file)));

    public void Text(string file, string text) => File.WriteAllText(Claim(file), text);

    public void Bytes(string file, ReadOnlySpan<byte> bytes) => File.WriteAllBytes(Claim(file), bytes);

    /// <summary>Rows from the bottom, red first.</summary>
    public void Texture(string name, int width, int height, ReadOnlySpan<byte> pixels)
    {
        using BinaryWriter to = Open($"textures/{name}.raw");
        to.Write(width);
        to.Write(height);
        to.Write(pixels);
    }

    /// <summary>A mesh that bones move has a rest for each of them and a skin for each corner.</summary>
    public void Mesh(string name, ReadOnlySpan<Corner> corners, ReadOnlySpan<int> triangles,
        ReadOnlySpan<Matrix4x4> rest = default, ReadOnlySpan<(uint Joints, Vector4 Weights)> skin = default)
    {
        using BinaryWriter to = Open($"meshes/{name}.mesh");
        WriteMesh(to, corners, triangles, rest, skin);
    }

    /// <summary>One level of detail. A distance and a coarser one may follow.</summary>
    public static void WriteMesh(BinaryWriter to, ReadOnlySpan<Corner> corners, ReadOnlySpan<int> triangles,
        ReadOnlySpan<Matrix4x4> rest, ReadOnlySpan<(uint Joints, Vector4 Weights)> skin)
    {
        to.Write(corners.Length);
        to.Write(triangles.Length);
        to.Write(rest.Length);
        to.Write(MemoryMarshal.AsBytes(corners));
        to.Write(MemoryMarshal.AsBytes(triangles));
        to.Write(MemoryMarshal.AsBytes(rest));
        foreach ((uint joints, Vector4 weights) in skin)
        {
            to.Write(joints);
            to.Write(MemoryMarshal.AsBytes([weights]));
        }
    }

    string Claim(string file)
    {
        m_files.Add(file);
        string path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }
}
