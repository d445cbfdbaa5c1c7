using System.Runtime.InteropServices;
using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>A mesh on the GPU. Attributes 0 to 3 are its corners, 4 to 7 the <see cref="Instance"/>, 8 and 9 the skin.</summary>
sealed unsafe class GpuMesh(GL gl, List<GpuMesh.Corner> scratch) : GpuStore<Mesh, GpuMesh>.Held
{
    const uint FirstOfInstance = 4, PartsOfInstance = 4;
    const int Nothing = -1;

    uint m_layout, m_corners, m_indices, m_skin;
    int m_version = Nothing;

    /// <summary>Software pays for every byte of a corner. The shaders get picked colours, which need fewer bits than light.</summary>
    [StructLayout(LayoutKind.Sequential)]
    internal readonly record struct Corner(Vector3 Position, uint Normal, uint Colour, Vector2 Uv);

    internal int Indices { get; private set; }

    /// <summary>Draws instances out of the array buffer that is bound.</summary>
    internal void Draw(int firstInstance, int instances)
    {
        gl.BindVertexArray(m_layout);
        for (uint i = 0; i < PartsOfInstance; i++)
            gl.VertexAttribPointer(
                FirstOfInstance + i, 4, VertexAttribPointerType.Float, false,
                (uint)sizeof(Instance), (void*)(firstInstance * sizeof(Instance) + i * sizeof(Vector4)));
        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)Indices, DrawElementsType.UnsignedInt, null, (uint)instances);
    }

    internal override void Take(Mesh mesh)
    {
        if (m_version == mesh.Version)
            return;
        BufferUsageARB usage = m_version == Nothing ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        if (m_version == Nothing)
            Lay();
        (m_version, Indices) = (mesh.Version, mesh.Triangles.Length);
        CollectionsMarshal.SetCount(scratch, mesh.Vertices.Length);
        Span<Corner> corners = CollectionsMarshal.AsSpan(scratch);
        for (int i = 0; i < corners.Length; i++)
            corners[i] = Pack(mesh.Vertices[i]);
        gl.BindVertexArray(m_layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_corners);
        gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, corners, usage);
        gl.BufferData(BufferTargetARB.ElementArrayBuffer, mesh.Triangles, usage);
        if (!mesh.Skin.IsEmpty)
            TakeSkin(mesh.Skin);
    }

    internal override void Release()
    {
        gl.DeleteVertexArray(m_layout);
        gl.DeleteBuffers([m_corners, m_indices, m_skin]);
        (m_skin, m_version) = (0, Nothing);
    }

    void Lay()
    {
        (m_layout, m_corners, m_indices) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(m_layout);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_indices);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_corners);
        gl.Attribute<Corner>(0, 3, VertexAttribPointerType.Float, 0);
        gl.Attribute<Corner>(1, 4, VertexAttribPointerType.Byte, 12, isShare: true);
        gl.Attribute<Corner>(2, 4, VertexAttribPointerType.UnsignedByte, 16, isShare: true);
        gl.Attribute<Corner>(3, 2, VertexAttribPointerType.Float, 20);
        for (uint i = FirstOfInstance; i < FirstOfInstance + PartsOfInstance; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribDivisor(i, 1);
        }
    }

    void TakeSkin(ReadOnlySpan<Skin> skin)
    {
        if (m_skin == 0)
            m_skin = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_skin);
        gl.BufferData(BufferTargetARB.ArrayBuffer, skin, BufferUsageARB.StaticDraw);
        gl.Attribute<Skin>(8, 4, VertexAttribPointerType.UnsignedByte, 0);
        gl.Attribute<Skin>(9, 4, VertexAttribPointerType.Float, 4);
    }

    static Corner Pack(in Vertex vertex)
    {
        Vector4 picked = Vector4.SquareRoot(Vector4.Clamp(vertex.Colour, Vector4.Zero, Vector4.One)) with { W = Math.Clamp(vertex.Colour.W, 0, 1) };
        Vector4 normal = Vector4.Clamp(new Vector4(vertex.Normal, vertex.Sway), -Vector4.One, Vector4.One);
        return new Corner(vertex.Position, Bytes(normal * sbyte.MaxValue), Bytes(picked * byte.MaxValue), vertex.Uv);
    }

    static uint Bytes(Vector4 numbers)
    {
        Vector4 whole = Vector4.Round(numbers);
        return (uint)((byte)(int)whole.X | (byte)(int)whole.Y << 8 | (byte)(int)whole.Z << 16 | (byte)(int)whole.W << 24);
    }
}
