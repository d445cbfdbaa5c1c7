using Farlane.Engine;
using Silk.NET.OpenGL;

namespace Farlane.Window;

/// <summary>The shaders of content/shaders, each variant compiled when it is first wanted.</summary>
sealed class ShaderLibrary(GL gl, IFiles files)
{
    internal const string UsualShader = "world";

    readonly Dictionary<Choice, ShaderProgram?> m_programs = [];
    readonly HashSet<string> m_unknown = [];

    /// <summary>What the painter adds to a material's keywords; each is defined by its name in capitals.</summary>
    [Flags]
    internal enum Extras
    {
        None = 0,
        Skinned = 1,
        Shadows = 2,
        Mask = 4,
    }

    readonly record struct Choice(string Shader, string Keywords, Extras Extras);

    /// <summary>Without shadows where a driver refuses only them. Null for one that does not compile at all; that is logged once.</summary>
    internal ShaderProgram? Get(string shader, string keywords, Extras extras)
    {
        var choice = new Choice(shader, keywords, extras);
        if (!m_programs.TryGetValue(choice, out ShaderProgram? program))
            m_programs[choice] = program = Link(choice) ?? (extras.HasFlag(Extras.Shadows) ? Link(choice with { Extras = extras & ~Extras.Shadows }) : null);
        return program;
    }

    /// <summary>Reads all files again. A shader with a mistake stays as it was.</summary>
    internal void Reload()
    {
        foreach ((Choice choice, ShaderProgram? old) in m_programs.ToArray())
        {
            if (Link(choice) is not { } renewed)
                continue;
            old?.Dispose();
            m_programs[choice] = renewed;
        }
    }

    ShaderProgram? Link(Choice choice)
    {
        string name = Known(choice.Shader), defines = Defines(choice);
        uint program = gl.CreateProgram();
        string? mistake = Compile(program, ShaderType.VertexShader, $"shaders/{name}.vert.glsl", defines)
            ?? Compile(program, ShaderType.FragmentShader, $"shaders/{name}.frag.glsl", defines)
            ?? Link(program, name);
        if (mistake is null)
            return new ShaderProgram(gl, program);
        Log.Error($"{mistake.TrimEnd()} ({choice})");
        gl.DeleteProgram(program);
        return null;
    }

    string Known(string name)
    {
        // Drawn as the world, pages would show no button. Without their file, the game cannot start.
        if (name == PagePainter.UsualShader || files.Exists($"shaders/{name}.vert.glsl") && files.Exists($"shaders/{name}.frag.glsl"))
            return name;
        if (m_unknown.Add(name))
            Log.Warning($"no shader {name}; drawn as {UsualShader}");
        return UsualShader;
    }

    static string Defines(Choice choice)
    {
        IEnumerable<string> extras = Enum.GetValues<Extras>().Where(extra => (choice.Extras & extra) != 0).Select(extra => extra.ToString().ToUpperInvariant());
        return string.Concat(choice.Keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries).Union(extras).Select(word => $"#define {word}\n"));
    }

    string? Compile(uint program, ShaderType type, string file, string defines)
    {
        uint shader = gl.CreateShader(type);
        string stage = type == ShaderType.VertexShader ? "#define VERTEX\n" : "";
        // Counting begins anew, so that a mistake names its line in the shader's own file.
        gl.ShaderSource(shader, $"#version 330 core\n{stage}{defines}{files.ReadText("shaders/frame.glsl")}\n#line 1\n{files.ReadText(file)}");
        gl.CompileShader(shader);
        string? mistake = gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0 ? $"{file}: {gl.GetShaderInfoLog(shader)}" : null;
        gl.AttachShader(program, shader);
        gl.DeleteShader(shader);
        return mistake;
    }

    string? Link(uint program, string name)
    {
        gl.LinkProgram(program);
        return gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0 ? $"shaders/{name}: {gl.GetProgramInfoLog(program)}" : null;
    }
}
