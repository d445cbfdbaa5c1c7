using System.Text.RegularExpressions;

namespace Farlane.Tests;

/// <summary>Every name in our own code and content leads somewhere, also on the ways that no other test goes.</summary>
public class NamesTest
{
    readonly BootedGame m_game = BootedGame.InMenu();

    [Fact]
    public void Every_button_leads_to_a_registered_screen()
    {
        foreach (ShowMenu button in Scenes.FindAll<ShowMenu>(evenInactive: true))
            button.CheckTarget();
        foreach (ShowHideDialog button in Scenes.FindAll<ShowHideDialog>(evenInactive: true))
            button.CheckTarget();
        m_game.Step();
    }

    [Fact]
    public void Every_dialog_that_has_a_prefab_or_that_code_names_is_registered()
    {
        foreach (DialogRoot dialog in Prefabs().Select(prefab => prefab.Get<DialogRoot>()).OfType<DialogRoot>())
            if (dialog.Identifier != "" && !DialogStack.DialogPageIDs.Contains(dialog.Identifier))
                Log.Mistake($"\"{dialog.Identifier}\" has no line in a screens.xml", dialog.Object.Source);
        foreach ((string name, string where) in Literals(@"(?:Show|Hide)Dialog\(""([^""]+)""\)"))
            if (!DialogStack.DialogPageIDs.Contains(name))
                ScreensToCome.ReportMissing(name, where);
        m_game.Step();
    }

    /// <summary>Reading a prefab is what checks its ids and bindings.</summary>
    [Fact]
    public void Every_text_id_and_binding_leads_somewhere()
    {
        Assert.NotEmpty(Prefabs());
        foreach ((string id, string where) in Literals(@"(?:Strings\.GetString\(|Strings\.Format\(|\.Id = )""([A-Z0-9_]+)""[,;)]"))
            if (QVLanguage.Strings.Find(id) is null)
                Log.Mistake($"there is no text {id}", where);
        m_game.Step();
    }

    [Fact]
    public void In_no_dialog_Enter_spends_or_deletes()
    {
        IEnumerable<string> offenders = Scenes.FindAll<DialogRoot>()
            .SelectMany(dialog => dialog.Object.GetAll<QVButton>(Reach.AllChildren).ToArray())
            .Where(button => button.IsMain && (button.Get<PriceTag>() is not null || button.Get<Image>()?.Sprite?.Name == "ui/button_danger"))
            .Select(button => button.Object.Source);
        Assert.Empty(offenders);
    }

    static SceneObject[] Prefabs()
        => [.. Loop.Doors.Files.List("prefabs").Where(file => file.EndsWith(".xml")).Select(file => Assets.Load<SceneObject>(file["prefabs/".Length..^".xml".Length]))];

    /// <summary>What the pattern's group matches in the game's code, each with file and line.</summary>
    static IEnumerable<(string Name, string Where)> Literals(string pattern)
    {
        var regex = new Regex(pattern);
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Installation.Folder, "src/game"), "*.cs", SearchOption.AllDirectories))
            foreach ((int index, string line) in File.ReadLines(file).Index())
                foreach (Match match in regex.Matches(line))
                    yield return (match.Groups[1].Value, $"{Path.GetFileName(file)}({index + 1})");
    }
}
