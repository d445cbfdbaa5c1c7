using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>The world ahead of the camera as the sun sees it.</summary>
sealed unsafe class ShadowMap
{
    const int Pixels = 2048;
    const float Width = 84, Depth = 200, Ahead = 32, BelowEye = 4;

    readonly GL m_gl;
    readonly uint m_target;

    internal ShadowMap(GL gl)
    {
        m_gl = gl;
        uint texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0 + TextureUnits.ShadowUnit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent24, Pixels, Pixels, 0, PixelFormat.DepthComponent, PixelType.UnsignedInt, null);
        gl.Parameter(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        gl.Parameter(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        gl.Parameter(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        gl.Parameter(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);
        gl.Parameter(TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture);
        gl.ActiveTexture(TextureUnit.Texture0);
        m_target = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, m_target);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);
        gl.PolygonOffset(2.5f, 4);
    }

    /// <summary>From the world to what the sun sees for a view: -1 to 1 across, 0 to 1 in depth.</summary>
    internal static Matrix4x4 Lens(in DrawList.View view)
    {
        Vector3 forward = new(view.Camera.M13, 0, view.Camera.M33), sun = FrameValues.TowardsSun;
        Matrix4x4 turn = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -sun, MathF.Abs(sun.Z) < .99f ? Vector3.UnitZ : Vector3.UnitY);
        Vector3 focus = Vector3.Transform(view.Eye + forward * Ahead - Vector3.UnitY * BelowEye, turn);
        // It moves by whole pixels, or the edges of shadows would crawl.
        focus = Vector3.Round(focus * (Pixels / Width)) * (Width / Pixels);
        return turn * Matrix4x4.CreateTranslation(-focus) * Matrix4x4.CreateOrthographicLeftHanded(Width, Width, -Depth / 2, Depth / 2);
    }

    /// <summary>From the world to the map's own 0 to 1.</summary>
    internal static Matrix4x4 ToMap(in Matrix4x4 lens) => lens * Matrix4x4.CreateScale(.5f, .5f, 1) * Matrix4x4.CreateTranslation(.5f, .5f, 0);

    internal void Begin()
    {
        m_gl.BindFramebuffer(FramebufferTarget.Framebuffer, m_target);
        m_gl.Viewport(0, 0, Pixels, Pixels);
        m_gl.Clear(ClearBufferMask.DepthBufferBit);
        m_gl.Enable(EnableCap.PolygonOffsetFill);
    }

    internal void End() => m_gl.Disable(EnableCap.PolygonOffsetFill);
}
