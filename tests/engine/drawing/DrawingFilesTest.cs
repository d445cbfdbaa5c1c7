using System.Runtime.InteropServices;

namespace Farlane.Tests;

public class DrawingFilesTest
{
    readonly MemoryFiles m_files = new();

    public DrawingFilesTest() => Loop.Start(FarlaneGame.Setup(new Doors { Files = m_files }));

    [Fact]
    public void A_material_file_sets_shader_state_values_and_textures()
    {
        m_files.Write("textures/dots.raw", new PlainPictures().EncodePng(2, 1, [1, 2]));
        m_files["materials/m.txt"] = "# remark\r\nshader water\r\nqueue 2500\nkeyword B\nkeyword A\n\nvalue tint #FF000080\nvalue scroll 0 0.5\ntexture ripples dots\ntwoSided\n";

        Material material = Assets.Load<Material>("m").Copy();

        Assert.Equal(("water", 2500, "A B", true), (material.Shader, material.Queue, material.Variant, material.IsTwoSided));
        Assert.Equal(new Vector4(1, 0, 0, 128 / 255f), material.Values["tint"]);
        Assert.Equal(new Vector4(0, .5f, 0, 0), material.Values["scroll"]);
        Assert.Equal(2, material.Textures["ripples"].Width);
    }

    [Theory]
    [InlineData("queue early")]
    [InlineData("value tint #F00")]
    [InlineData("value scroll 1 2 3 4 5")]
    [InlineData("texture pattern nowhere")]
    [InlineData("shiny")]
    public void A_mistake_in_a_material_names_file_and_line(string line)
    {
        m_files["materials/m.txt"] = $"shader world\n\n{line}\n";
        Assert.StartsWith("materials/m.txt(3)", Assert.Throws<ContentError>(() => Assets.Load<Material>("m")).Message);
    }

    [Fact]
    public void A_scene_that_names_a_missing_mesh_says_where()
    {
        m_files["scenes/s.xml"] = "<scene>\n<object><MeshRenderer mesh=\"nowhere\"/></object></scene>";
        Assert.StartsWith("scenes/s.xml(2,", Assert.Throws<ContentError>(() => Scenes.Load("s")).Message);
    }

    [Theory]
    [InlineData(5, 1, 2)]
    [InlineData(15, 1, 1)]
    [InlineData(6, 2, 1)]
    [InlineData(40, 2, 1)]
    [InlineData(50, 1, 0)]
    public void Thrift_brings_coarser_levels_nearer_but_hides_nothing_earlier(float distance, float thrift, int triangles)
    {
        m_files.Write("meshes/m.mesh", [.. Level(0, 1, 2, 2, 1, 0), .. BitConverter.GetBytes(10f), .. Level(0, 1, 2), .. BitConverter.GetBytes(50f), .. Level()]);
        Assert.Equal(triangles, Assets.Load<Mesh>("m").SeenFrom(distance, thrift).Triangles.Length / 3);
    }

    [Fact]
    public void A_damaged_mesh_never_reaches_the_gpu()
    {
        m_files.Write("meshes/short.mesh", Level(0, 1, 2).AsSpan(..^1));
        m_files.Write("meshes/beyond.mesh", Level(0, 1, 3));
        Assert.Throws<ContentError>(() => Assets.Load<Mesh>("short"));
        Assert.Throws<ContentError>(() => Assets.Load<Mesh>("beyond"));
    }

    static byte[] Level(params int[] triangles)
        => [.. MemoryMarshal.AsBytes<int>([3, triangles.Length, 0]), .. MemoryMarshal.AsBytes<Vertex>(new Vertex[3]), .. MemoryMarshal.AsBytes<int>(triangles)];
}
