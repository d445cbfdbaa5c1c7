using Farlane.Engine;
using Silk.NET.OpenGL;
using PageBatch = Farlane.Engine.DrawList.PageBatch;

namespace Farlane.Window;

/// <summary>Draws the quads of pages as they come, inside their clips and masks.</summary>
sealed unsafe class PagePainter
{
    const int CornersOfQuad = 4, IndicesOfQuad = 6, FirstRoom = 4096;
    internal const string UsualShader = "page";

    readonly GL m_gl;
    readonly ShaderLibrary m_shaders;
    readonly TextureUnits m_units;
    readonly uint m_layout, m_corners;
    int m_roomForQuads;

    internal PagePainter(GL gl, ShaderLibrary shaders, TextureUnits units)
    {
        (m_gl, m_shaders, m_units) = (gl, shaders, units);
        (m_layout, m_corners) = (gl.GenVertexArray(), gl.GenBuffer());
        gl.BindVertexArray(m_layout);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_corners);
        gl.Attribute<PageVertex>(0, 2, VertexAttribPointerType.Float, 0);
        gl.Attribute<PageVertex>(1, 2, VertexAttribPointerType.Float, 8);
        gl.Attribute<PageVertex>(2, 4, VertexAttribPointerType.Float, 16);
    }

    /// <summary>Only those that are meant for the target.</summary>
    internal FrameCost Paint(ReadOnlySpan<PageBatch> pages, ReadOnlySpan<PageVertex> corners, Surface surface, RenderTexture? target)
    {
        if (pages.IsEmpty)
            return default;
        Upload(corners);
        m_gl.Disable(EnableCap.DepthTest);
        m_gl.Disable(EnableCap.CullFace);
        m_gl.Enable(EnableCap.Blend);
        int draws = 0;
        for (int next = 0; next < pages.Length;)
        {
            PageBatch batch = pages[next++];
            while (next < pages.Length && GoesOn(batch, pages[next]))
                batch = batch with { Corners = batch.Corners + pages[next++].Corners };
            if (batch.Target != target)
                continue;
            Paint(batch, surface);
            draws++;
        }
        m_gl.Disable(EnableCap.ScissorTest);
        m_gl.Disable(EnableCap.StencilTest);
        m_gl.ColorMask(true, true, true, true);
        return new FrameCost(draws, corners.Length / 2);
    }

    static bool GoesOn(in PageBatch batch, in PageBatch next)
        => next == batch with { FirstCorner = batch.FirstCorner + batch.Corners, Corners = next.Corners, Graphic = next.Graphic };

    void Upload(ReadOnlySpan<PageVertex> corners)
    {
        m_gl.BindVertexArray(m_layout);
        m_gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_corners);
        m_gl.BufferData(BufferTargetARB.ArrayBuffer, corners, BufferUsageARB.StreamDraw);
        if (corners.Length / CornersOfQuad <= m_roomForQuads)
            return;
        m_roomForQuads = Math.Max(FirstRoom, 2 * corners.Length / CornersOfQuad);
        ReadOnlySpan<int> ofQuad = [0, 1, 2, 0, 2, 3];
        var indices = new int[m_roomForQuads * IndicesOfQuad];
        for (int i = 0; i < indices.Length; i++)
            indices[i] = i / IndicesOfQuad * CornersOfQuad + ofQuad[i % IndicesOfQuad];
        m_gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }

    void Paint(in PageBatch batch, Surface surface)
    {
        bool isShown = batch.How == PageBatch.Use.Show;
        string shader = batch.Material == Material.Everywhere ? UsualShader : batch.Material.Shader;
        if (m_shaders.Get(shader, batch.Material.Variant, isShown ? ShaderLibrary.Extras.None : ShaderLibrary.Extras.Mask) is not { } program)
            return;
        program.Use(batch.Material, m_units, isOnPage: true, batch.Texture);
        program.SetSize(surface.Width, surface.Height);
        Clip(batch.Clip);
        m_gl.ColorMask(isShown, isShown, isShown, isShown);
        m_gl.Switch(EnableCap.StencilTest, batch.Mask > 0 || !isShown);
        m_gl.StencilFunc(StencilFunction.Equal, batch.Mask, byte.MaxValue);
        m_gl.StencilOp(StencilOp.Keep, StencilOp.Keep, batch.How switch
        {
            PageBatch.Use.BeginMask => StencilOp.Incr,
            PageBatch.Use.EndMask => StencilOp.Decr,
            _ => StencilOp.Keep,
        });
        m_gl.DrawElementsBaseVertex(PrimitiveType.Triangles, (uint)(batch.Corners / CornersOfQuad * IndicesOfQuad), DrawElementsType.UnsignedInt, null, batch.FirstCorner);
    }

    /// <summary>The default area clips nothing.</summary>
    void Clip(Area area)
    {
        const float Farthest = 1 << 15;
        m_gl.Switch(EnableCap.ScissorTest, area != default);
        Vector2 low = Vector2.Round(Vector2.Clamp(area.Low, Vector2.Zero, new(Farthest)));
        Vector2 size = Vector2.Round(Vector2.Clamp(area.High, low, new(Farthest))) - low;
        m_gl.Scissor((int)low.X, (int)low.Y, (uint)size.X, (uint)size.Y);
    }
}
