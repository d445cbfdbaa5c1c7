using System.Text;
using System.Xml.Linq;
using Farlane.Window;

namespace Farlane.Tests;

/// <summary>The real faces and drawings, without a window.</summary>
public sealed class LettersAndDrawingsTest : IDisposable
{
    /// <summary>What can be opened from the game, its news and its promoted games.</summary>
    static readonly string[] s_pages =
    [
        "faq", "help", "privacy", "terms", "news", "friends",
        "net.nuvari.kelda", "net.nuvari.keeperkeeper", "net.nuvari.kiteauditor", "net.nuvari.slowlane",
    ];

    readonly DiskFiles m_content = new(Path.GetTempPath(), Installation.Content);
    readonly NoWindow m_window = new();
    readonly Typesetter m_typesetter;

    public LettersAndDrawingsTest()
    {
        m_typesetter = new Typesetter(m_content);
        var doors = new Doors { Files = new ProfileOverContent(new MemoryFiles()), Window = m_window, Typesetter = m_typesetter, Pictures = new Pictures(), Log = line => Assert.Fail(line.Text) };
        Loop.Start(FarlaneGame.Setup(doors));
    }

    public void Dispose() => m_typesetter.Dispose();

    [Fact]
    public void Every_language_has_all_texts_that_content_names_and_all_its_characters_in_its_own_faces()
    {
        string[] named = [.. IdsInContent()];
        string[] all = [.. m_content.ReadText("strings/strings_us.txt").Split('\n').Where(line => !line.StartsWith('#') && line.Contains(" = ")).Select(line => line.Split(' ')[0])];
        Assert.Contains("MENU_PLAY", named);
        var flaws = new List<string>();
        foreach (QVLanguageState.Language language in Enum.GetValues<QVLanguageState.Language>())
        {
            QVLanguage.State.ForceCurrentLanguage(language);
            string[] texts = [.. all.Select(QVLanguage.Strings.Find).OfType<string>()];
            flaws.AddRange(named.Where(id => QVLanguage.Strings.Find(id) is null).Select(id => $"{language} has no text {id}"));

            // British players read the American pages.
            string pages = m_content.ReadText($"server/pages/{Text.Language.Replace("uk", "us")}.txt");
            string[] present = [.. pages.Split('\n').Where(line => line.StartsWith("===")).Select(line => line[4..])];
            if (!present.SequenceEqual(s_pages))
                flaws.Add($"{language} has the pages {string.Join(", ", present)}");

            (string name, string face) = QVLanguageState.OwnNameOf(language);
            IEnumerable<Rune> drawn = string.Concat(texts.Append(name).Append(pages)).EnumerateRunes().Distinct().Where(IsDrawn);
            flaws.AddRange(drawn
                .Where(character => Font.For(character.Value)?.Name is var found && found != face && found != "latin")
                .Select(character => $"{language} has no {character} in its face"));
        }
        Assert.True(flaws.Count == 0, string.Join(", ", flaws));
    }

    [Fact]
    public void A_character_that_several_faces_have_comes_from_that_of_the_text_or_else_of_the_language()
    {
        Font.OfLanguage = Assets.Load<Font>("jp");
        Assert.Equal("jp", Font.For('直')!.Name);
        Assert.Equal("sc", Font.For('直', Assets.Load<Font>("sc"))!.Name);
        Assert.Equal("latin", Font.For('7')!.Name);
        Assert.Equal("thai", Font.For('ก')!.Name);
    }

    [Fact]
    public void A_text_with_more_glyphs_than_the_atlas_holds_is_drawn_whole_and_spoils_no_other()
    {
        var page = new SceneObject("Page");
        page.Add<Canvas>();
        new SceneObject("Old", page).Add<Text>().Content = "A";
        Loop.Step();

        Text huge = new SceneObject("Huge", page).Add<Text>();
        (huge.Size, huge.Rect.SizeDelta) = (250, Vector2.Zero);
        huge.Content = string.Concat(Enumerable.Range('一', 3000).Where(character => Font.For(character) is not null).Take(400).Select(character => (char)character));
        Loop.Step();

        DrawList drawn = m_window.Drawn!;
        Assert.Equal(4 * 401, drawn.Corners.Length);
        Assert.NotSame(drawn.Pages[0].Texture, drawn.Pages[1].Texture);
        foreach (DrawList.PageBatch batch in drawn.Pages)
            Assert.All(drawn.Corners.Slice(batch.FirstCorner, batch.Corners).ToArray().Chunk(4), quad => Assert.True(HasInk(batch.Texture!, quad[0].Uv, quad[2].Uv)));
    }

    [Fact]
    public void Of_the_atlas_only_what_is_new_goes_to_the_graphics_card()
    {
        var page = new SceneObject("Page");
        page.Add<Canvas>();
        new SceneObject("Old", page).Add<Text>().Content = "A";
        Loop.Step();
        Texture atlas = m_window.Drawn!.Pages[0].Texture!;
        uint[] uploaded = atlas.Pixels.ToArray();
        atlas.Changes.Clear();

        new SceneObject("New", page).Add<Text>().Content = "B";
        Loop.Step();
        foreach ((int x, int y, int width, int height) in atlas.Changes)
            for (int at = y * atlas.Width + x; at < (y + height) * atlas.Width; at += atlas.Width)
                atlas.Pixels.Slice(at, width).CopyTo(uploaded.AsSpan(at));

        Assert.True(atlas.Pixels.SequenceEqual(uploaded));
        Assert.InRange(atlas.Changes.Sum(part => part.Width * part.Height), 1, 10_000);
    }

    [Fact]
    public void Every_drawing_can_be_drawn()
    {
        string[] files = [.. m_content.List("sprites").Where(file => file.EndsWith(".svg"))];
        Assert.NotEmpty(files);
        Assert.All(files, file =>
        {
            Sprite sprite = Assets.Load<Sprite>(file["sprites/".Length..^".svg".Length]);
            Assert.True(HasInk(Loop.Doors.Pictures.Draw(m_content.Read(file), 24 / sprite.Size.X), Vector2.Zero, Vector2.One));
        });
    }

    static bool IsDrawn(Rune character) => !Rune.IsControl(character) && character.Value != '\u200B';

    static bool HasInk(Texture texture, Vector2 low, Vector2 high)
    {
        for (int y = (int)(low.Y * texture.Height); y < high.Y * texture.Height; y++)
            if (texture.Pixels.Slice(y * texture.Width + (int)(low.X * texture.Width), (int)((high.X - low.X) * texture.Width)).ContainsAnyExcept(0u))
                return true;
        return false;
    }

    IEnumerable<string> IdsInContent()
        => m_content.List("prefabs").Concat(m_content.List("scenes")).Select(m_content.ReadText).Where(text => text.Contains(" id=\""))
            .SelectMany(text => XElement.Parse(text).Descendants())
            .Where(element => element.Name.LocalName is nameof(Text) or nameof(LocalisedStringProperties))
            .Select(element => element.Attribute("id")?.Value ?? "").Where(id => id != "").Distinct();
}
