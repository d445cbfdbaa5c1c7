using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Farlane.Tests;

/// <summary>Who may look into which room; docs/architecture.md says why.</summary>
public class ArchitectureTest
{
    [Theory]
    [InlineData("src/engine")]
    [InlineData("src/sdks", "Farlane.Engine")]
    [InlineData("src/game", "Farlane.Engine", "Farlane.Sdks")]
    [InlineData("src/window", "Farlane.Engine")]
    [InlineData("src/services", "Farlane.Engine", "Farlane.Sdks")]
    [InlineData("src/farlane", "Farlane.Game", "Farlane.Services", "Farlane.Window")]
    public void A_project_uses_only_the_projects_below_it(string folder, params string[] allowed)
    {
        IEnumerable<string> used = References(folder, "ProjectReference").Select(Path.GetFileNameWithoutExtension)!;
        Assert.Empty(used.Except(allowed));
    }

    [Theory]
    [InlineData("src/engine")]
    [InlineData("src/sdks")]
    [InlineData("src/game")]
    [InlineData("src/farlane")]
    public void Only_window_and_services_name_libraries(string folder) => Assert.Empty(References(folder, "PackageReference"));

    [Theory]
    [InlineData("src/engine")]
    [InlineData("src/game")]
    public void Files_network_clock_and_chance_come_through_the_doors(string folder)
    {
        var past = new Regex(@"(?<![\w.])(File\.(Read|Write|Open|Create|Exists|Delete|Move)|Directory\.\w|HttpClient|DateTime(Offset)?\.(Utc)?Now|Random\.Shared|Console\.Write)");
        IEnumerable<string> offences = Directory.EnumerateFiles(Path.Combine(Installation.Folder, folder), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => File.ReadLines(file).Where(line => past.IsMatch(line)).Select(line => $"{Path.GetFileName(file)}: {line.Trim()}"));
        Assert.Empty(offences);
    }

    /// <summary>The builder is referenced to have it built first, not to be used.</summary>
    static IEnumerable<string> References(string folder, string kind)
        => XDocument.Load(Directory.GetFiles(Path.Combine(Installation.Folder, folder), "*.csproj").Single()).Descendants(kind)
            .Where(reference => (string?)reference.Attribute("ReferenceOutputAssembly") != "false")
            .Select(reference => (string)reference.Attribute("Include")!);
}
