using Silk.NET.OpenGL;

namespace Farlane.Window;

static unsafe class GLExtensions
{
    /// <summary>Feeds a shader's attribute from the bound array buffer, which holds one T for each corner.</summary>
    internal static void Attribute<T>(this GL gl, uint slot, int size, VertexAttribPointerType type, int offset, bool isShare = false) where T : unmanaged
    {
        gl.VertexAttribPointer(slot, size, type, isShare, (uint)sizeof(T), (void*)offset);
        gl.EnableVertexAttribArray(slot);
    }

    internal static void Switch(this GL gl, EnableCap what, bool isOn)
    {
        if (isOn)
            gl.Enable(what);
        else
            gl.Disable(what);
    }

    /// <summary>Of the bound texture.</summary>
    internal static void Parameter(this GL gl, TextureParameterName name, GLEnum value) => gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
}
