using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>Draws lists with OpenGL: each camera's view in its turn, then the pages over them.</summary>
sealed class Painter
{
    readonly GL m_gl;
    readonly TextureUnits m_units;
    readonly WorldPainter m_world;
    readonly PagePainter m_pages;
    readonly Surface m_screen;
    readonly GpuStopwatch? m_stopwatch;
    bool m_isWorldOnScreen = true;
    int m_frame;

    internal Painter(GL gl, IFiles files)
    {
        m_gl = gl;
        Quality = Quality.Of(gl);
        Shaders = new ShaderLibrary(gl, files);
        m_units = new TextureUnits(gl, Quality);
        m_world = new WorldPainter(gl, Quality, Shaders, m_units);
        m_pages = new PagePainter(gl, Shaders, m_units);
        m_screen = new Surface(gl, Quality.Samples);
        // On a Mac, measuring slows the card down.
        m_stopwatch = Quality.IsSoftware || OperatingSystem.IsMacOS() ? null : new GpuStopwatch(gl);
        gl.FrontFace(FrontFaceDirection.CW);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    internal Quality Quality { get; }
    internal ShaderLibrary Shaders { get; }
    internal float DrawingSeconds => m_stopwatch?.Seconds ?? 0;

    internal FrameCost Paint(DrawList list, int width, int height)
    {
        m_stopwatch?.Start();
        m_screen.Resize(width, height, IsWorldOnScreen(list));

        // Only at the start. Later it would end a run, or somebody is editing a shader.
        if (m_frame++ == 0 && !CanDraw())
            throw new NoDisplayException("Farlane cannot draw with this graphics driver. A newer one may help.");
        FrameCost cost = default;
        foreach (ref readonly DrawList.View view in list.Views)
        {
            Surface surface = view.Target is null ? m_screen : m_units.SurfaceOf(view.Target);
            Begin(surface, view.HasSky, ClearBufferMask.DepthBufferBit);
            cost += m_world.Paint(list, view, surface);
            if (surface == m_screen)
                continue;
            cost += m_pages.Paint(list.Pages, list.Corners, surface, view.Target);
            surface.Resolve();
        }
        Begin(m_screen, hasSky: false, ClearBufferMask.None);
        cost += m_pages.Paint(list.Pages, list.Corners, m_screen, target: null);
        m_screen.Resolve();
        m_stopwatch?.Stop();
        m_world.ForgetUnused();
        m_units.ForgetUnused();
        return cost;
    }

    internal void Show() => m_screen.CopyToScreen();

    internal void Read(RenderTexture? target, Span<uint> pixels) => (target is null ? m_screen : m_units.SurfaceOf(target)).Read(pixels);

    bool CanDraw()
    {
        // The variants that the menu draws with anyway, so that none is compiled for this alone.
        ShaderLibrary.Extras ofWorld = Quality.IsHigh ? ShaderLibrary.Extras.Shadows : default;
        return m_screen.IsAccepted
            && Shaders.Get(ShaderLibrary.UsualShader, "", ofWorld) is not null
            && Shaders.Get(PagePainter.UsualShader, "", default) is not null;
    }

    /// <summary>While no camera looks at the world, it is where it last was.</summary>
    bool IsWorldOnScreen(DrawList list)
    {
        foreach (ref readonly DrawList.View view in list.Views)
        {
            if (!view.HasSky)
                continue;
            m_isWorldOnScreen = view.Target is null;
            if (m_isWorldOnScreen)
                break;
        }
        return m_isWorldOnScreen;
    }

    /// <summary>Empties a surface at its first use in a frame, and for a sky; else only the buffers that are named.</summary>
    void Begin(Surface surface, bool hasSky, ClearBufferMask buffers)
    {
        surface.Bind();
        if (hasSky || surface.BegunIn != m_frame)
        {
            Colour ground = hasSky ? Atmosphere.FogColour with { A = 1 } : surface == m_screen ? Colour.Black : Colour.Clear;
            m_gl.ClearColor(ground.R, ground.G, ground.B, ground.A);
            buffers = ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        }
        surface.BegunIn = m_frame;
        m_gl.Clear(buffers);
    }
}
