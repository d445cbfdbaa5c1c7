using System.Text;
using System.Text.RegularExpressions;

namespace Farlane.Tests;

public class LanguageTest : CoreWorld
{
    [Fact]
    public void Every_language_has_every_text_with_arguments_that_can_be_filled_in()
    {
        var content = new ProfileOverContent(Files);
        string[] Ids(string file, string pattern) => [.. Regex.Matches(content.ReadText(file), pattern, RegexOptions.Multiline).Select(match => match.Groups[1].Value)];
        string[] ids = Ids("strings/strings_us.txt", @"^(\w+) =");
        Assert.Equal(["id", .. ids], Ids("strings/context.tsv", @"^(\w+)\t"));
        var missing = new List<string>();
        var titles = new HashSet<string>();
        Start(content);
        foreach (QVLanguageState.Language language in Enum.GetValues<QVLanguageState.Language>())
        {
            QVLanguage.State.ForceCurrentLanguage(language);
            string[] known = [.. ids.Where(id => QVLanguage.Strings.Find(id) is not null)];
            missing.AddRange(ids.Except(known).Select(id => $"{language} {id}"));
            titles.Add(string.Concat(known.Select(id => QVLanguage.Strings.Format(id, 1, 2, 3, 4, 5))));
        }
        Assert.True(missing.Count == 0, $"No text for {string.Join(", ", missing)}");
        Assert.Equal(17, titles.Count);
        Assert.Empty(Warnings);
    }

    [Theory]
    [InlineData("en_GB.UTF-8", "English_UK")]
    [InlineData("en-AU", "English_US")]
    [InlineData("de-AT", "German")]
    [InlineData("pt-BR", "Portuguese_Brazil")]
    [InlineData("pt-", "Portuguese")]
    [InlineData("zh-CN", "Chinese_Simplified")]
    [InlineData("zh-TW", "Chinese_Traditional")]
    [InlineData("zh-CHT", "Chinese_Traditional")]
    [InlineData("vi-VN", "Vietnamese")]
    [InlineData("fi-FI", "English_US")]
    [InlineData("-", "English_US")]
    public void The_first_start_speaks_the_systems_language(string culture, string language)
    {
        var platform = new NoPlatform();
        platform.Answer(ZVPlugin.GlobalClass, "GetPreferredLanguage", _ => culture);
        Start(platform: platform);
        Assert.Equal(language, QVLanguage.State.CurrentLanguage.ToString());
    }

    [Fact]
    public void A_chosen_language_is_remembered_and_its_platform_table_wins()
    {
        Files["strings/strings_fr.txt"] = "A = un\\ndeux = trois\nB = clic\nNUMBER_SEPARATOR = *";
        Files["strings/strings_fr - Android.txt"] = "B = touche";
        QVLanguage.State.ForceCurrentLanguage(QVLanguageState.Language.French);
        Start();
        Assert.Equal(["un\ndeux = trois", "touche", "", "ID: a (CRC 390611388) UNKNOWN"], new[] { "A", "B", "", "a" }.Select(QVLanguage.Strings.GetString));
        Assert.Equal(("-1 234 567", "4,5"), (LanguageUtils.FormatNumber(-1234567), LanguageUtils.FormatDecimal(4.5f)));
        int parsed = 0;
        Assert.True(LanguageUtils.ParseInt("1 234", ref parsed));
        Assert.Equal(1234, parsed);
    }

    [Theory]
    [InlineData("Turkish", "kırk şeritli iş", "KIRK ŞERİTLİ İŞ")]
    [InlineData("German", "weiße Straße für {0} m", "WEISSE STRASSE FÜR {0} M")]
    [InlineData("Vietnamese", "lò xo thứ {0}", "LÒ XO THỨ {0}")]
    [InlineData("Japanese", "{0}m走る", "{0}m走る")]
    public void Capitals_are_those_of_the_language(string language, string text, string capitals)
    {
        Start();
        QVLanguage.State.ForceCurrentLanguage(Enum.Parse<QVLanguageState.Language>(language));
        Assert.Equal(capitals, LanguageUtils.Capitals(text));
    }

    [Fact]
    public void A_table_in_another_encoding_gives_way_to_English()
    {
        Files["strings/strings_us.txt"] = "A = one";
        Files.Write("strings/strings_ge.txt", Encoding.Unicode.GetBytes("A = eins\nB = zwei"));
        QVLanguage.State.ForceCurrentLanguage(QVLanguageState.Language.German);
        Assert.Equal("one", QVLanguage.Strings.GetString("A"));
        Assert.Contains("strings_ge.txt", Assert.Single(Warnings));
    }

    [Fact]
    public void An_events_texts_are_read_for_one_language_and_bad_xml_changes_nothing()
    {
        const string Xml = """
            <localisation count="1"><string id=" title "><text><entry language="english">Run</entry><entry language="french">Cours</entry></text></string></localisation>
            """;
        var texts = new Strings();
        Assert.Equal("Localisation file not loaded", texts.GetString("title"));
        Assert.True(texts.LoadXMLStringsFile(Xml, "French", Strings.Type.Primary));
        foreach (string bad in (string[])["<localisation", Xml.Replace("\"1\"", "\"0\""), $"<!DOCTYPE a [<!ENTITY b \"c\">]>{Xml}"])
            Assert.False(texts.LoadXMLStringsFile(bad, "English", Strings.Type.Primary));
        Assert.Equal(("Cours", ""), (texts.GetString("Title"), texts.GetString("other")));
    }
}
