using System.Reflection;
using System.Text.RegularExpressions;

namespace Farlane.Tests;

/// <summary>Every name in our own code and content leads somewhere, also on the ways that no other test goes.</summary>
public class NamesTest
{
    /// <summary>How the names begin that are written like the id of a text but are something else: save keys, store entries and the like.</summary>
    static readonly string[] s_notTexts = ["AGE_GATE_", "ENABLE_", "RATING_APP_REWARD_", "SPECIAL_1"];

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
        IEnumerable<Literal> named =
        [
            .. InCode(@"(?:Show|Hide)Dialog\(""([^""]+)""\)"),
            .. InCode(@"""([A-Z][\w ]* Dialog)"""),
        ];
        foreach ((string name, _, string where) in named)
            if (!DialogStack.DialogPageIDs.Contains(name))
                UnknownScreen.Report(name, where);
        m_game.Step();
    }

    [Fact]
    public void Every_page_that_has_a_prefab_is_registered()
    {
        foreach (MenuRoot page in Prefabs().Select(prefab => prefab.Get<MenuRoot>()).OfType<MenuRoot>())
            if (page.EnumIdentifier != MenuEnums.none && MenuSceneRegistrar.GetMenuRootFromEnum(page.EnumIdentifier) is null)
                UnknownScreen.Report($"{page.EnumIdentifier}", page.Object.Source);
        m_game.Step();
    }

    /// <summary>Reading a prefab is what checks its ids and bindings.</summary>
    [Fact]
    public void Every_text_id_and_binding_leads_somewhere()
    {
        const string LikeAnId = @"""([A-Z][A-Z0-9]*(?:_[A-Z0-9]+)+)""";
        Assert.NotEmpty(Prefabs());
        IEnumerable<Literal> ids =
        [
            .. InCode(@"(?:Strings\.GetString\(|Strings\.Format\(|\.Id = )""([A-Z0-9]+)""[,;)]"),
            .. InCode(LikeAnId),
            .. InPrefabs(LikeAnId),
        ];
        foreach ((string id, _, string where) in ids)
            if (QVLanguage.Strings.Find(id) is null && !s_notTexts.Any(id.StartsWith))
                Log.Mistake($"there is no text {id} (a name that is no text belongs in {nameof(NamesTest)}.{nameof(s_notTexts)})", where);
        m_game.Step();
    }

    /// <summary>The bus tells this too, but only once the line has run, which for a dialog may be when it is shown.</summary>
    [Fact]
    public void Every_interest_has_its_handler()
    {
        const BindingFlags All = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        Type[] types = typeof(FarlaneGame).Assembly.GetTypes();
        IEnumerable<Literal> interests =
        [
            .. InCode(@"\.RegisterInterest\(""(\w+)"", this"),
            .. InCode(@"\.RegisterInterests\(this(?:,\s*""(\w+)"")+"),
        ];
        Assert.NotEmpty(interests);
        foreach ((string name, string file, string where) in interests)
        {
            Type? owner = Array.Find(types, type => type.Name.Split('`')[0] == file.Split('.')[0]);
            Assert.True(owner is not null, $"{file} is not named after its class");
            IEnumerable<Type> family = types.Where(type => type.IsAssignableTo(owner) || type.IsAssignableFrom(owner) || type.DeclaringType == owner);
            if (!family.Any(type => type.GetMember($"Event_{name}", All).Length > 0))
                Log.Mistake($"{owner.Name} registers for \"{name}\" but has no Event_{name}", where);
        }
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

    static IEnumerable<Literal> InCode(string pattern) => Literals("src/game", "*.cs", pattern);

    static IEnumerable<Literal> InPrefabs(string pattern) => Literals("content/prefabs", "*.xml", pattern);

    /// <summary>Everything that the pattern's group captures in those files.</summary>
    static IEnumerable<Literal> Literals(string folder, string files, string pattern)
    {
        var regex = new Regex(pattern);
        foreach (string path in FolderFiles.In(Path.Combine(Installation.Folder, folder), files, SearchOption.AllDirectories))
        {
            string text = File.ReadAllText(path);
            string file = Path.GetFileName(path);
            foreach (Capture name in regex.Matches(text).SelectMany(match => match.Groups[1].Captures))
                yield return new Literal(name.Value, file, $"{file}({text.AsSpan(0, name.Index).Count('\n') + 1})");
        }
    }

    sealed record Literal(string Name, string File, string Where);
}
