namespace Farlane.Game;

/// <summary>Reads one entry of templates.txt and refuses it when it breaks a rule of form.</summary>
static class TemplateReader
{
    const int MostRepeats = 200;

    public static GameplayTemplate Read(TrackBlock block)
    {
        List<TrackLine> heads = [.. block.Lines.TakeWhile(line => line.Key != "rows")];
        List<(TemplateRow Row, TrackLine Line)> rows = [.. block.Lines.Skip(heads.Count + 1).SelectMany(RowsOf)];
        GameplayTemplate template = heads.Aggregate(new GameplayTemplate(block.Name), WithValueOf) with { Rows = [.. rows.Select(entry => entry.Row)] };

        foreach (TemplateRules.Breach breach in TemplateRules.BreachesOf(template))
            throw (breach.Row is { } row ? rows[row].Line : block.Heading).Error($"{template.Name}: {breach.Text}");
        return template;
    }

    static GameplayTemplate WithValueOf(GameplayTemplate template, TrackLine line) => line.Key switch
    {
        "groups" => template with { GroupMask = line.Choices<GameplayTemplate.Group>().Aggregate(0u, (mask, group) => mask | GameplayTemplate.MaskOf(group)) },
        "difficulty" => template with { MinDifficulty = line.Float(), MaxDifficulty = line.Float(1) },
        "weight" => template with { Weight = line.Weight() },
        "mirror" => template with { CanMirror = line.YesOrNo() },
        _ => throw line.UnknownKey(),
    };

    static IEnumerable<(TemplateRow, TrackLine)> RowsOf(TrackLine line)
    {
        bool isRepeated = char.IsAsciiDigit(line.Key[0]);
        int times = 1;
        if (isRepeated && !(line.Key.EndsWith('x') && int.TryParse(line.Key[..^1], out times) && times is > 0 and <= MostRepeats))
            throw line.Error($"\"{line.Key}\" is no count of rows, such as 6x");

        TemplateCell[] cells = [.. line.Words.Skip(isRepeated ? 1 : 0).Select(word => TemplateCell.Parse(word) ?? throw line.Error($"unknown cell \"{word}\""))];
        if (cells.Length != TemplateRow.CellCount)
            throw line.Error($"{cells.Length} cells instead of {TemplateRow.CellCount}");
        return Enumerable.Repeat((new TemplateRow(cells[0], cells[1], cells[2], cells[3], cells[4]), line), times);
    }
}
