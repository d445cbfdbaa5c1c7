using System.Runtime.InteropServices;
using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>Fills the block of frame.glsl from the view, the sun, the atmosphere and <see cref="Material.Everywhere"/>.</summary>
sealed class FrameValues
{
    internal const uint Binding = 0;

    const float ShadowDepth = .8f;

    /// <summary>
    /// Seconds after which the shaders' time begins anew: in a game that is left open for a day, a float would tell no two frames apart.
    /// Whatever moves in them by whole thousandths of a radian a second has come round by then.
    /// </summary>
    const double RoundOfTime = 2000 * Math.PI;

    static readonly Vector3 s_usualSun = Vector3.Normalize(new(-.50f, .68f, -.54f));
    static readonly Vector4 s_usualSunlight = AsLight("#FFF0D0") * .92f;

    /// <summary>In the order of the block, each with what a clear day has, for scenes that set no light.</summary>
    static readonly (string Name, Vector4 Usual)[] s_named =
    [
        ("fillDirection", new(Vector3.Normalize(new(.8f, .15f, -.5f)), 0)),
        ("fillColour", AsLight("#7A78B0")),
        ("rimColour", AsLight("#CFE8FF", .06f)),
        ("zenith", AsLight("#1F6FD8", 46)),
        ("discDirection", new(Vector3.Normalize(new(.27f, .5f, 1)), 0)),
        ("discColour", AsLight("#FFF6D8")),
        ("cloudLight", AsLight("#FFFFFF", 1)),
        ("cloudShade", AsLight("#A9CDF2")),
        ("waterDeep", AsLight("#1B7FB4")),
        ("waterShallow", AsLight("#6FE0D6")),
    ];

    static readonly Vector4 s_usualMiddleSky = AsLight("#66C2F4");

    readonly GL m_gl;
    readonly uint m_buffer;
    readonly List<Vector4> m_block = [];

    internal FrameValues(GL gl)
    {
        (m_gl, m_buffer) = (gl, gl.GenBuffer());
        // Pages are drawn long before the first view of a world, and some drivers crash on a block without content.
        Fill(default, default);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, Binding, m_buffer);
    }

    internal static Vector3 TowardsSun => Light.Sun is { } sun ? -sun.Transform.Forward : s_usualSun;

    internal void Fill(in DrawList.View view, in Matrix4x4 toShadowMap)
    {
        IReadOnlyDictionary<string, Vector4> everywhere = Material.Everywhere.Values;
        m_block.Clear();
        Add(view.Camera * ForTheGpu(view.Projection));
        Add(toShadowMap);
        m_block.Add(new(view.Eye, (float)(Time.Now % RoundOfTime)));
        m_block.Add(new(TowardsSun, everywhere.GetValueOrDefault("shadowDepth", new Vector4(ShadowDepth)).X));
        m_block.Add(Light.Sun is { } sun ? AsLight(sun.Colour) * sun.Strength : s_usualSunlight);
        m_block.Add(AsLight(Atmosphere.SkyLight));
        m_block.Add(AsLight(Atmosphere.GroundLight));
        m_block.Add(AsLight(Atmosphere.FogColour, Atmosphere.FogStart));
        m_block.Add(everywhere.GetValueOrDefault("middleSky", s_usualMiddleSky) with { W = Atmosphere.FogEnd });
        foreach ((string name, Vector4 usual) in s_named)
            m_block.Add(everywhere.GetValueOrDefault(name, usual));
        m_gl.BindBuffer(BufferTargetARB.UniformBuffer, m_buffer);
        m_gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, CollectionsMarshal.AsSpan(m_block), BufferUsageARB.StreamDraw);
    }

    void Add(in Matrix4x4 matrix) => m_block.AddRange(matrix.X, matrix.Y, matrix.Z, matrix.W);

    /// <summary>The engine's depth runs from 0 to 1, the GPU's from -1 to 1.</summary>
    static Matrix4x4 ForTheGpu(in Matrix4x4 projection) => projection * (Matrix4x4.Identity with { M33 = 2, M43 = -1 });

    static Vector4 AsLight(string picked, float beside = 0) => AsLight(Colour.Parse(picked), beside);

    static Vector4 AsLight(Colour picked, float beside = 0) => (Vector4)(picked * picked) with { W = beside };
}
