namespace Farlane.Tests;

public class TableTest
{
    [Fact]
    public void Rows_take_the_settings_of_their_section()
    {
        const string Text = "# Prices\r\n[a b]\ntitle = NAME_{kind}\ncost = 1, 2\nkind  note\tcost\nMagnet  one blank  -\nShield  -  3.5\n";
        IReadOnlyList<TableRecord> rows = new Table("t.txt", Text)["a b"].Rows;

        Assert.Equal(["NAME_Magnet", "NAME_Shield"], rows.Select(row => row.Get<string>("title")));
        Assert.Equal("one blank", rows[0].Get<string>("note"));
        Assert.Equal([1, 2], rows[0].GetList<int>("cost"));
        Assert.Equal((PowerUps.Type.Shield, 3.5f, false), (rows[1].Get<PowerUps.Type>("kind"), rows[1].Get<float>("cost"), rows[1].Has("note")));
    }

    [Theory]
    [InlineData("cost = 1", "t.txt:1: a [section] must come first")]
    [InlineData("[a", "t.txt:1: the ] is missing")]
    [InlineData("[a]\n\n[a]", "t.txt:3: there is a [a] already")]
    [InlineData("[b]", "t.txt: there is no [a]")]
    [InlineData("[a]\ncost = 1\ncost = 2", "t.txt:3: cost is given twice")]
    [InlineData("[a]\nkind  cost\nMagnet 1", "t.txt:3: 1 values stand under 2 columns")]
    [InlineData("[a]\nkind  cost\nMagnet  -", "t.txt:3: cost is missing")]
    [InlineData("[a]\nkind  cost\nMagent  1", "t.txt:3: \"Magent\" is no PowerUps.Type")]
    [InlineData("[a]\ncost = 1x\nkind\nMagnet", "t.txt:2: \"1x\" is no Int32")]
    public void A_mistake_is_told_with_file_and_line(string text, string message)
    {
        var error = Assert.Throws<ContentError>(() =>
        {
            TableRecord row = new Table("t.txt", text)["a"].Rows[0];
            row.Get<PowerUps.Type>("kind");
            row.Get<int>("cost");
        });
        Assert.Equal(message, error.Message);
    }

    [Fact]
    public void Every_table_of_the_game_can_be_read()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new ProfileOverContent(new MemoryFiles()) }));
        string[] names = [.. Loop.Doors.Files.List("tables").Select(file => Path.GetFileNameWithoutExtension(file))];
        Assert.Contains("store", names);
        Assert.All(names, name => Assert.NotEmpty(Table.Read(name).Sections));
    }
}
