namespace Farlane.Game;

/// <summary>A value of a table that knows where it stands.</summary>
public readonly record struct TableCell(string File, int Line, string Text)
{
    public ContentError Error(string problem) => new($"{File}:{Line}: {problem}");

    /// <summary>As a text, a number or a member of an enumeration.</summary>
    public T As<T>()
    {
        if (typeof(T).IsEnum)
            return Enum.IsDefined(typeof(T), Text) ? (T)Enum.Parse(typeof(T), Text) : throw Unfit<T>();
        try
        {
            return (T)Convert.ChangeType(Text, typeof(T), System.Globalization.CultureInfo.InvariantCulture);
        }
        catch (Exception fault) when (fault is FormatException or OverflowException)
        {
            throw Unfit<T>();
        }
    }

    public TableCell[] Split(char separator)
    {
        TableCell whole = this;
        return [.. Text.Split(separator, StringSplitOptions.TrimEntries).Select(item => whole with { Text = item })];
    }

    ContentError Unfit<T>() => Error($"\"{Text}\" is no {typeof(T).FullName!.Split('.')[^1].Replace('+', '.')}");
}
