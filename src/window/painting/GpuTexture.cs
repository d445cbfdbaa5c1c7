using Silk.NET.OpenGL;
using Texture = Farlane.Engine.Texture;

namespace Farlane.Window;

/// <summary>A texture on the GPU.</summary>
sealed class GpuTexture(GL gl) : GpuStore<Texture, GpuTexture>.Held
{
    (int Width, int Height) m_size;
    int m_version;

    internal uint Id { get; private set; }

    internal override void Take(Texture texture)
    {
        if (Id != 0 && m_version == texture.Version)
            return;
        if (Id == 0)
            Id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, Id);
        (int first, int rows) = texture.TakeChangedRows();
        uint width = (uint)texture.Width;
        if (m_size == (texture.Width, texture.Height))
            gl.TexSubImage2D<uint>(
                TextureTarget.Texture2D, 0, 0, first, width, (uint)rows,
                PixelFormat.Rgba, PixelType.UnsignedByte, texture.Pixels[(first * texture.Width)..]);
        else
            gl.TexImage2D<uint>(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, texture.Pixels);
        if (texture.HasMipmaps)
            gl.GenerateMipmap(TextureTarget.Texture2D);
        else
            gl.Parameter(TextureParameterName.TextureMaxLevel, 0);
        (m_size, m_version) = ((texture.Width, texture.Height), texture.Version);
    }

    internal override void Release()
    {
        gl.DeleteTexture(Id);
        (Id, m_size) = (0, default);
    }
}
