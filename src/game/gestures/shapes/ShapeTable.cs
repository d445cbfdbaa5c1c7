/*
 * Turns a text table into shapes ready for comparison. Read passes the lines to Take one by one,
 * and Take builds on the newest way in m_ways: a shape line opens it, stroke lines fill it, and
 * the other lines refer to strokes that are already there, so their order matters. When all lines
 * are read, ShapeOf gathers the ways of each type into one shape, or null.
 */
using System.Globalization;
using static Farlane.Game.LineFactory;
using static Farlane.Game.LineRelationship;
using static Farlane.Game.SwipeGesture;

namespace Farlane.Game;

/// <summary>Reads the table of line shapes, whose head explains its form.</summary>
sealed class ShapeTable
{
    const StringSplitOptions Tidy = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    /// <summary>Every way to draw a shape, in the order of the file.</summary>
    readonly List<(LineType Type, CompoundLineSwipe Strokes)> m_ways = [];

    /// <summary>
    /// The way that the current line belongs to, which is the one added last.
    /// </summary>
    CompoundLineSwipe Way => m_ways.Count > 0 ? m_ways[^1].Strokes : throw new FormatException("a shape must come first");

    /// <summary>The shapes by the value of their type.</summary>
    internal static LineSwipeBase?[] Read(string file)
    {
        var table = new ShapeTable();
        foreach ((int index, string line) in Loop.Doors.Files.ReadText(file).Split('\n').Index())
            try
            {
                // Drops what follows a # and leaves at most two words, the keyword and its whole
                // rest. A blank or pure comment line gives an empty array, which Take passes over.
                table.Take(line.Split('#')[0].Split(' ', 2, Tidy));
            }
            catch (Exception fault) when (fault is FormatException or ArgumentException)
            {
                // Adds the file and the line, counted from 1, to the message of a parsing fault.
                throw new ContentError($"{file}({index + 1}): {fault.Message}");
            }
        // GetValues sorts by value, so a place in the array equals the type's value only while
        // LineType runs from 0 without gaps or duplicates.
        return [.. Enum.GetValues<LineType>().Select(table.ShapeOf)];
    }

    static Segment ReadSegment(string text)
    {
        // Three words, then either nothing or "within" and a number: "Ratio 2 within 0.3" behind
        // the directions sets size 2 and tolerance 0.3.
        if (text.Split(' ', Tidy) is not [var directions, var rule, var size, .. var tolerance and ([] or ["within", _])])
            throw new FormatException($"\"{text}\" is no segment");
        // A single direction is both first and last here, which leaves the segment without a
        // second choice.
        SwipeDirection[] either = [.. directions.Split('|').Select(Enum.Parse<SwipeDirection>)];
        var segment = new Segment(either[0], int.Parse(size), either[^1], Enum.Parse<Segment.SizeSpec>(rule));
        if (tolerance is [_, var share])
            segment.matchLengthDiffPercent = float.Parse(share, CultureInfo.InvariantCulture);
        return segment;
    }

    void Take(string[] words)
    {
        switch (words)
        {
            case []: break;
            // A repeated name is no error. It opens another way to draw the same shape.
            case ["shape", var name]: m_ways.Add((Enum.Parse<LineType>(name), new CompoundLineSwipe(name))); break;
            case ["stroke", var segments]: AddStroke(segments); break;
            case ["closed"]: StrokeAt(Way.Count() - 1).closed = true; break;
            case ["stretchy"]: StrokeAt(Way.Count() - 1).maintainAspectRatio = false; break;
            // In "meet 1.0 50% with 0.2 25%", the middle of segment 0 in stroke 1 is tied to a
            // quarter along segment 2 in stroke 0.
            case ["meet", var rest] when rest.Split(' ', Tidy) is [var target, var at, "with", var relative, var by]:
                Way.AddRelationship(new LineRelationship(ReadSpot(target, at), ReadSpot(relative, by)));
                break;
            default: throw new FormatException($"\"{string.Join(' ', words)}\" means nothing");
        }
    }

    void AddStroke(string segments)
    {
        var line = new LineSwipe(Way.name);
        foreach (string segment in segments.Split(',', Tidy))
            line.AddSegment(ReadSegment(segment));
        Way.AddLine(line);
    }

    /// <summary>
    /// Strokes count from 0 within the current way.
    /// </summary>
    LineSwipe StrokeAt(int index) => Way.GetLine(index) ?? throw new FormatException($"there is no stroke {index}");

    Spot ReadSpot(string piece, string place)
    {
        if (piece.Split('.').Select(int.Parse).ToArray() is not [var stroke, var segment] || StrokeAt(stroke).GetSegment(segment) is null)
            throw new FormatException($"there is no segment {piece}");
        // Whole percentages only: "50%" becomes 0.5, while "12.5%" fails in int.Parse and is
        // reported with its line.
        if (place.EndsWith('%'))
            return new Spot(StrokeAt(stroke), segment, LinePosition.Percent, int.Parse(place[..^1]) / 100f);
        return new Spot(StrokeAt(stroke), segment, Enum.Parse<LinePosition>(place));
    }

    LineSwipeBase? ShapeOf(LineType type)
    {
        // A way of one stroke is unwrapped to that stroke, so no compound stands around it.
        List<LineSwipeBase> ways = [.. m_ways.Where(way => way.Type == type).Select(way => way.Strokes.Count() == 1 ? way.Strokes.GetLine(0)! : (LineSwipeBase)way.Strokes)];
        if (ways.Count <= 1)
            return ways.FirstOrDefault();
        var alternatives = new MultipleLineSwipe($"{type}");
        // File order is kept, and it decides which alternative is tried first.
        ways.ForEach(alternatives.AddLineSwipe);
        return alternatives;
    }
}
