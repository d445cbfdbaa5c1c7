using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>Something to draw on, with depth and stencil: the window's picture or a camera's target. It keeps its last picture.</summary>
sealed unsafe class Surface(GL gl, int mostSamples) : GpuStore<RenderTexture, Surface>.Held
{
    const int LargePicture = 2_500_000, SamplesOfLarge = 2;

    bool m_hasWorld;
    int m_fullPixels;
    uint m_drawn, m_resolved, m_samples, m_depth;

    internal int Width { get; private set; }
    internal int Height { get; private set; }

    /// <summary>For each pixel. In a large picture few people see more of them, and weak cards feel them. Pages are smooth without.</summary>
    int Samples => !m_hasWorld ? 1 : Math.Max(Width * Height, m_fullPixels) > LargePicture ? Math.Min(mostSamples, SamplesOfLarge) : mostSamples;

    /// <summary>By the driver. Else nothing can be drawn on it.</summary>
    internal bool IsAccepted { get; private set; }

    /// <summary>The texture that holds the picture once it is resolved.</summary>
    internal uint Picture { get; private set; }

    /// <summary>The frame in which it was last emptied.</summary>
    internal int BegunIn { get; set; }

    internal override void Take(RenderTexture target)
    {
        m_fullPixels = target.FullPixels;
        Resize(target.Width, target.Height);
    }

    /// <param name="hasWorld">Whether more than pages is drawn on it.</param>
    internal void Resize(int width, int height, bool hasWorld = true)
    {
        if ((width, height, hasWorld) == (Width, Height, m_hasWorld))
            return;
        Release();
        m_hasWorld = hasWorld;
        (Width, Height, Picture) = (width, height, gl.GenTexture());
        uint bound = (uint)gl.GetInteger(GetPName.DrawFramebufferBinding);
        gl.BindTexture(TextureTarget.Texture2D, Picture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        gl.Parameter(TextureParameterName.TextureMaxLevel, 0);
        m_drawn = m_resolved = NewFramebuffer();
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Picture, 0);
        gl.ClearBuffer(BufferKind.Color, 0, [0f, 0f, 0f, 0f]);
        if (Samples > 1)
        {
            m_drawn = NewFramebuffer();
            m_samples = Attach(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        }
        m_depth = Attach(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
        IsAccepted = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) == GLEnum.FramebufferComplete;
        if (!IsAccepted && Samples > 1)
        {
            Log.Warning($"The graphics driver refuses {Samples} samples a pixel, so edges are not smoothed");
            mostSamples = 1;
            Release();
            Resize(width, height, hasWorld);
        }
        else if (!IsAccepted)
            Log.Error($"The graphics driver refuses a picture of {width} x {height} pixels");
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, bound);
    }

    internal void Bind()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, m_drawn);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Melts the samples of each pixel into the picture.</summary>
    internal void Resolve()
    {
        if (Samples > 1)
            Copy(m_drawn, m_resolved);
    }

    internal void CopyToScreen() => Copy(m_resolved, 0);

    internal void Read(Span<uint> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, Width * Height);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, m_resolved);
        gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
    }

    internal override void Release()
    {
        gl.DeleteFramebuffers([m_drawn, m_resolved]);
        gl.DeleteRenderbuffers([m_samples, m_depth]);
        gl.DeleteTexture(Picture);
        (Width, Height, Picture, m_drawn, m_resolved, m_samples, m_depth) = (0, 0, 0, 0, 0, 0, 0);
    }

    uint NewFramebuffer()
    {
        uint framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        return framebuffer;
    }

    uint Attach(InternalFormat format, FramebufferAttachment place)
    {
        uint store = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, store);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, Samples > 1 ? (uint)Samples : 0, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, store);
        return store;
    }

    void Copy(uint from, uint to)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }
}
