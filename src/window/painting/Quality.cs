using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>What the machine can afford. FARLANE_QUALITY=high or low overrules what its driver suggests.</summary>
/// <param name="Thrift">Coarser meshes come this much earlier.</param>
sealed record Quality(bool IsSoftware, bool IsHigh, int Samples, float Anisotropy, float Thrift)
{
    const GetPName MaxAnisotropy = (GetPName)0x84FF;

    static readonly string[] s_softwareDrivers = ["llvmpipe", "softpipe", "SwiftShader", "Software", "Basic Render"];

    internal static Quality Of(GL gl)
    {
        string driver = gl.GetStringS(StringName.Renderer);
        bool isSoftware = s_softwareDrivers.Any(name => driver.Contains(name, StringComparison.OrdinalIgnoreCase));
        bool isHigh = Environment.GetEnvironmentVariable("FARLANE_QUALITY") switch { "high" => true, "low" => false, _ => !isSoftware };
        if (!isHigh)
            return new Quality(isSoftware, IsHigh: false, Samples: 1, Anisotropy: 1, Thrift: 1.7f);
        // In software one frame with a road seen edge-on can take minutes to filter.
        bool filters = !isSoftware && gl.IsExtensionPresent("EXT_texture_filter_anisotropic");
        float anisotropy = filters ? Math.Min(8, gl.GetFloat(MaxAnisotropy)) : 1;
        return new Quality(isSoftware, IsHigh: true, Samples: Math.Min(4, gl.GetInteger(GLEnum.MaxSamples)), anisotropy, Thrift: 1);
    }
}
