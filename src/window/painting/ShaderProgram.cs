using System.Runtime.InteropServices;
using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>One linked variant of a shader. A uniform that no material sets has the value written beside it in the source.</summary>
sealed unsafe class ShaderProgram : IDisposable
{
    /// <summary>As many as "bones" in frame.glsl has room for.</summary>
    const int MostBones = 64;

    readonly GL m_gl;
    readonly uint m_id;
    readonly List<Value> m_values = [];
    readonly List<string> m_textures = [];
    readonly int m_bones, m_size;

    internal ShaderProgram(GL gl, uint id)
    {
        (m_gl, m_id) = (gl, id);
        (m_bones, m_size) = (gl.GetUniformLocation(id, "bones"), gl.GetUniformLocation(id, "size"));
        gl.UseProgram(id);
        for (uint i = 0; i < gl.GetProgram(id, ProgramPropertyARB.ActiveUniforms); i++)
            Learn(gl.GetActiveUniform(id, i, out int count, out UniformType type), type, count);
        uint block = gl.GetUniformBlockIndex(id, "Frame");
        if (block != uint.MaxValue)
            gl.UniformBlockBinding(id, block, FrameValues.Binding);
    }

    readonly record struct Value(string Name, int Location, UniformType Type, Vector4 Usual);

    /// <param name="picture">On pages: the texture of the uniform "picture".</param>
    internal void Use(Material material, TextureUnits units, bool isOnPage = false, Engine.Texture? picture = null)
    {
        m_gl.UseProgram(m_id);
        foreach (Value value in m_values)
            Set(value, material.Values.TryGetValue(value.Name, out Vector4 own) ? own : Material.Everywhere.Values.GetValueOrDefault(value.Name, value.Usual));
        for (int unit = 0; unit < m_textures.Count; unit++)
        {
            string name = m_textures[unit];
            Engine.Texture? texture = material.Textures.GetValueOrDefault(name) ?? Material.Everywhere.Textures.GetValueOrDefault(name);
            units.Bind(unit, name == nameof(picture) ? picture ?? texture : texture, isOnPage);
        }
    }

    internal void SetBones(ReadOnlySpan<Matrix4x4> bones)
    {
        Span<Vector4> rows = stackalloc Vector4[Math.Min(bones.Length, MostBones) * 3];
        for (int i = 0; i < rows.Length; i += 3)
        {
            Matrix4x4 bone = Matrix4x4.Transpose(bones[i / 3]);
            (rows[i], rows[i + 1], rows[i + 2]) = (bone.X, bone.Y, bone.Z);
        }
        m_gl.Uniform4(m_bones, (uint)rows.Length, MemoryMarshal.Cast<Vector4, float>(rows));
    }

    /// <summary>Of the picture that pages are drawn on, in pixels.</summary>
    internal void SetSize(int width, int height) => m_gl.Uniform2(m_size, (float)width, height);

    public void Dispose() => m_gl.DeleteProgram(m_id);

    void Learn(string name, UniformType type, int count)
    {
        int location = m_gl.GetUniformLocation(m_id, name);
        if (location < 0 || count > 1)
            return;
        switch (type)
        {
            case UniformType.Sampler2DShadow:
                m_gl.Uniform1(location, TextureUnits.ShadowUnit);
                break;
            case UniformType.Sampler2D:
                m_gl.Uniform1(location, m_textures.Count);
                m_textures.Add(name);
                break;
            case UniformType.Float or UniformType.FloatVec2 or UniformType.FloatVec3 or UniformType.FloatVec4:
                Vector4 usual = default;
                m_gl.GetUniform(m_id, location, (float*)&usual);
                m_values.Add(new Value(name, location, type, usual));
                break;
        }
    }

    void Set(Value value, Vector4 to)
    {
        switch (value.Type)
        {
            case UniformType.Float:
                m_gl.Uniform1(value.Location, to.X);
                break;
            case UniformType.FloatVec2:
                m_gl.Uniform2(value.Location, to.X, to.Y);
                break;
            case UniformType.FloatVec3:
                m_gl.Uniform3(value.Location, to.X, to.Y, to.Z);
                break;
            default:
                m_gl.Uniform4(value.Location, to.X, to.Y, to.Z, to.W);
                break;
        }
    }
}
