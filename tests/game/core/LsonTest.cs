using System.Text;

namespace Farlane.Tests;

public class LsonTest : CoreWorld
{
    public LsonTest() => Files["strings/strings_fr.txt"] = "NUMBER_SEPARATOR = *";

    [Theory]
    [InlineData("KEY = a=b # c (d)", "a=b # c (d)")]
    [InlineData("key = \" a\\\"\\\\\\n \"", " a\"\\\n ")]
    [InlineData("key = \"one\" and \"two\"", "\"one\" and \"two\"")]
    [InlineData("key = 1\r\n// key = 3\r\nkey = 2\r\n[Root]\r\nkey = 4", "2")]
    [InlineData("key (platform ios) = 1\nkey (version 1.13.1) = 2\nkey (locale gbr|irl) = 3", null)]
    [InlineData("key (language US) = 1\nkey (locale gbr|usa) = 2\nkey (platform android) = 3\nkey = 4", "1")]
    [InlineData("key (version 1.2.0, platform android) = 1\nkey (language english_us) = 2", "1")]
    [InlineData("key (version 1.12.0) = 1\nkey (version 1.9.0) = 2", "1")]
    public void The_variant_that_fits_best_gives_the_value(string lines, string? value)
    {
        Assert.Equal(value, Read($"\uFEFF[ root ]\n{lines}").FindProperty("ROOT", "Key")?.StringValue);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void The_choice_follows_a_change_of_the_language()
    {
        LSONFaster document = Read("[r]\nk = plain\nk (language french) = français");
        Assert.Equal("plain", document.FindProperty("r", "k")!.StringValue);
        QVLanguage.State.ForceCurrentLanguage(QVLanguageState.Language.French);
        Assert.Equal("français", document.FindProperty("r", "k")!.StringValue);
    }

    [Fact]
    public void Repeated_roots_are_sets_in_the_order_of_the_file()
    {
        LSONFaster.Root root = Read("[e]\nOn Sale = 1\nb = 2\n[x]\n[e]\nc = 3", LSONFaster.LSONFlags.AllowDuplicateRoots).FindRoot("e")!;
        Assert.Equal(["on sale,b", "c"], root.Select(set => string.Join(',', set.Select(pair => pair.Key))));
    }

    [Theory]
    [InlineData("early = 1\n[r]", 1)]
    [InlineData("[r]\nno statement", 2)]
    [InlineData("[r]\n\n[open", 3)]
    [InlineData("[r]\n= 1", 2)]
    [InlineData("[r]\nk (colour red) = 1", 2)]
    [InlineData("[r]\nk (version 1 = 1", 2)]
    [InlineData("[r]\nk = \"open", 2)]
    [InlineData("[r]\nk = caf\uFFFD", 2)]
    public void A_bad_line_is_one_warning_and_reading_goes_on(string text, int line)
    {
        Assert.Equal("yes", Read($"{text}\ngood = yes").FindProperty("r", "good")!.StringValue);
        Assert.Contains($"line {line}:", Assert.Single(Warnings));
    }

    [Fact]
    public void What_is_no_text_at_all_does_not_flood_the_log()
    {
        Assert.Null(Read(Encoding.UTF8.GetString(Encoding.Unicode.GetBytes("[r]\nk = 1\nl = 2"))).FindRoot("r"));
        Assert.Single(Warnings);
        Read(string.Concat(Enumerable.Repeat("<html>\n", 1000)));
        Assert.InRange(Warnings.Count, 2, 7);
    }

    static LSONFaster Read(string text, LSONFaster.LSONFlags flags = LSONFaster.LSONFlags.None) => LSONFaster.Create(text, flags)!;
}
