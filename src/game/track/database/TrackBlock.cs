/*
 * Cuts a content file into named entries. ReadAll takes the lines that ReadLines has stripped of
 * comments and blanks, has CheckHeading test each heading, and gathers what follows up to "end".
 * Keys inside an entry are not judged here; that is left to the code that reads the block.
 */
namespace Farlane.Game;

/// <summary>An entry of a file under content/track: a heading, its lines, and "end". A # begins a comment.</summary>
public sealed record TrackBlock(TrackLine Heading, IReadOnlyList<TrackLine> Lines)
{
    public string Name => Heading.Word();

    /// <summary>The entries of a file; each must begin with the given word and have a name of its own.</summary>
    public static List<TrackBlock> ReadAll(string file, string kind)
    {
        List<TrackBlock> blocks = [];
        List<TrackLine> lines = [];
        TrackLine? heading = null;
        foreach (TrackLine line in ReadLines(file))
        {
            if (heading is null)
            {
                heading = CheckHeading(line, kind, blocks);
            }
            else if (line.Key == "end")
            {
                blocks.Add(new(heading, lines));
                heading = null;
                // A new list, not a cleared one, because the finished block still holds the old
                // one.
                lines = [];
            }
            else if (line.Key == kind)
            {
                // A new heading before "end" stops the loop with the old heading still set, so the
                // return below reports the unclosed entry.
                break;
            }
            else
            {
                lines.Add(line);
            }
        }
        return heading is null ? blocks : throw heading.Error($"{kind} {heading.Word()} has no \"end\"");
    }

    static TrackLine CheckHeading(TrackLine line, string kind, List<TrackBlock> earlier)
    {
        if (line.Key != kind)
            throw line.Error($"\"{kind}\" is wanted here, not \"{line.Key}\"");
        string name = line.Word();
        if (earlier.Exists(block => block.Name == name))
            throw line.Error($"there is a {kind} {name} already");
        return line;
    }

    static IEnumerable<TrackLine> ReadLines(string file)
    {
        int number = 0;
        foreach (string text in Loop.Doors.Files.ReadText(file).Split('\n'))
        {
            // Counted before blank lines are dropped, so that errors name the true line of the
            // file.
            number++;
            string[] words = text.Split('#')[0].Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
                yield return new(file, number, words);
        }
    }
}
