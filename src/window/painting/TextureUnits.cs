using Farlane.Engine;
using Silk.NET.OpenGL;
using Texture = Farlane.Engine.Texture;

namespace Farlane.Window;

/// <summary>Hands textures to shaders: repeated in the world, held at their edges on pages.</summary>
sealed class TextureUnits
{
    /// <summary>Above all that materials use.</summary>
    internal const int ShadowUnit = 7;

    const SamplerParameterF Anisotropy = (SamplerParameterF)0x84FE;

    readonly GL m_gl;
    readonly GpuStore<Texture, GpuTexture> m_textures;
    readonly GpuStore<RenderTexture, Surface> m_targets;
    readonly Texture m_white = new(1, 1);
    readonly uint m_inWorld, m_onPages;

    internal TextureUnits(GL gl, Quality quality)
    {
        m_gl = gl;
        m_textures = new(() => new GpuTexture(gl));
        m_targets = new(() => new Surface(gl, quality.Samples));
        m_white.Pixels[0] = uint.MaxValue;
        m_inWorld = Sampler(GLEnum.Repeat, quality);
        m_onPages = Sampler(GLEnum.ClampToEdge, quality);
        if (quality.Anisotropy > 1)
            gl.SamplerParameter(m_inWorld, Anisotropy, quality.Anisotropy);
        // Icons are mostly drawn between two of their sizes; the larger one is the crisper.
        gl.SamplerParameter(m_onPages, SamplerParameterF.LodBias, -.45f);
    }

    internal Surface SurfaceOf(RenderTexture target) => m_targets[target];

    /// <summary>No texture is plain white.</summary>
    internal void Bind(int unit, Texture? texture, bool isOnPage)
    {
        m_gl.ActiveTexture(TextureUnit.Texture0 + unit);
        m_gl.BindTexture(TextureTarget.Texture2D, texture is RenderTexture target ? m_targets[target].Picture : m_textures[texture ?? m_white].Id);
        m_gl.BindSampler((uint)unit, isOnPage ? m_onPages : m_inWorld);
    }

    internal void ForgetUnused()
    {
        m_textures.ForgetUnused();
        m_targets.ForgetUnused();
    }

    uint Sampler(GLEnum wrap, Quality quality)
    {
        uint sampler = m_gl.GenSampler();
        m_gl.SamplerParameter(sampler, SamplerParameterI.WrapS, (int)wrap);
        m_gl.SamplerParameter(sampler, SamplerParameterI.WrapT, (int)wrap);
        m_gl.SamplerParameter(sampler, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
        // Software pays for every sample: one mipmap must do there.
        m_gl.SamplerParameter(sampler, SamplerParameterI.MinFilter, (int)(quality.IsHigh ? GLEnum.LinearMipmapLinear : GLEnum.LinearMipmapNearest));
        return sampler;
    }
}
