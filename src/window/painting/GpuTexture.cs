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
        uint width = (uint)texture.Width, height = (uint)texture.Height;
        if (m_size == (texture.Width, texture.Height))
            UploadChanges(texture);
        else
            gl.TexImage2D<uint>(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, texture.Pixels);
        texture.Changes.Clear();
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

    void UploadChanges(Texture texture)
    {
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, texture.Width);
        foreach ((int x, int y, int width, int height) in texture.Changes)
            gl.TexSubImage2D<uint>(
                TextureTarget.Texture2D, 0, x, y, (uint)width, (uint)height,
                PixelFormat.Rgba, PixelType.UnsignedByte, texture.Pixels[(y * texture.Width + x)..]);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }
}
