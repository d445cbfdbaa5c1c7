using Farlane.Engine;
using Silk.NET.OpenGL;
using Extras = Farlane.Window.ShaderLibrary.Extras;

namespace Farlane.Window;

/// <summary>Draws what one camera sees.</summary>
sealed class WorldPainter(GL gl, Quality quality, ShaderLibrary shaders, TextureUnits units)
{
    readonly GpuStore<Mesh, GpuMesh> m_meshes = NewMeshStore(gl);
    readonly FrameValues m_frame = new(gl);
    readonly Batcher m_batcher = new(quality.Thrift);
    readonly ShadowMap? m_shadowMap = quality.IsHigh ? new ShadowMap(gl) : null;
    readonly Material m_shadow = new() { Shader = "shadow", IsTwoSided = true };
    readonly uint m_instances = gl.GenBuffer();

    internal FrameCost Paint(DrawList list, in DrawList.View view, Surface surface)
    {
        Matrix4x4 sunLens = ShadowMap.Lens(view);
        m_frame.Fill(view, ShadowMap.ToMap(sunLens));
        FrameCost cost = default;
        Extras extras = Extras.None;
        if (m_shadowMap is not null && view.HasSky)
        {
            m_batcher.Gather(list.Items, list.Matrices, new Batcher.Sight(new Frustum(sunLens), view.Eye, view.Mask, IsOfShadows: true));
            m_shadowMap.Begin();
            cost = PaintBatches(list, extras, m_shadow);
            m_shadowMap.End();
            extras = Extras.Shadows;
        }
        surface.Bind();
        var frustum = new Frustum(view.Camera * view.Projection);
        m_batcher.Gather(list.Items, list.Matrices, new Batcher.Sight(frustum, view.Eye, view.Mask, Sky: view.HasSky ? Atmosphere.Sky : null));
        return cost + PaintBatches(list, extras, null);
    }

    internal void ForgetUnused() => m_meshes.ForgetUnused();

    static GpuStore<Mesh, GpuMesh> NewMeshStore(GL gl)
    {
        List<GpuMesh.Corner> scratch = new(1 << 16);
        return new(() => new GpuMesh(gl, scratch));
    }

    FrameCost PaintBatches(DrawList list, Extras extras, Material? forAll)
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_instances);
        gl.BufferData(BufferTargetARB.ArrayBuffer, m_batcher.Instances, BufferUsageARB.StreamDraw);
        FrameCost cost = default;
        (Material?, Extras) inUse = default;
        ShaderProgram? program = null;
        foreach (ref readonly Batcher.Batch batch in m_batcher.Batches)
        {
            Material material = forAll ?? batch.Material;
            bool isSkinned = batch.Bones > 0 && !batch.Mesh.Skin.IsEmpty;
            Extras wanted = isSkinned ? extras | Extras.Skinned : extras;
            if (inUse != (material, wanted))
                (program, inUse) = (Use(material, wanted), (material, wanted));
            if (program is null)
                continue;
            if (isSkinned)
                program.SetBones(list.Matrices.Slice(batch.FirstBone, batch.Bones));
            GpuMesh mesh = m_meshes[batch.Mesh];
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, m_instances);
            var costOnce = new FrameCost(1, mesh.Indices / 3 * batch.Instances);
            if (material.ShowsOnlyFront)
            {
                PaintDepth(mesh, batch);
                cost += costOnce;
            }
            mesh.Draw(batch.FirstInstance, batch.Instances);
            cost += costOnce;
        }
        gl.DepthMask(true);
        return cost;
    }

    /// <summary>What is drawn next shows only where nothing of this is nearer.</summary>
    void PaintDepth(GpuMesh mesh, in Batcher.Batch batch)
    {
        gl.ColorMask(false, false, false, false);
        gl.DepthMask(true);
        mesh.Draw(batch.FirstInstance, batch.Instances);
        gl.DepthMask(false);
        gl.ColorMask(true, true, true, true);
    }

    ShaderProgram? Use(Material material, Extras extras)
    {
        bool isBlended = material.Queue >= Material.DecalQueue;
        gl.Switch(EnableCap.Blend, isBlended);
        gl.Switch(EnableCap.CullFace, !material.IsTwoSided);
        gl.Switch(EnableCap.DepthTest, !material.IsOnTop);
        gl.DepthMask(!isBlended);
        ShaderProgram? program = shaders.Get(material.Shader, material.Variant, extras);
        program?.Use(material, units);
        return program;
    }
}
