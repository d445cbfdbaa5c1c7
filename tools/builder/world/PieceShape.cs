/*
 * Reads the file of track pieces into shapes from which the road is built. ReadAll starts a shape
 * at each piece line and hands the lines after it to Take, which fills in type, missing lanes,
 * exit and knots. Path derives stations from knots and exit, so it needs a shape that has been
 * read to its end.
 */
using System.Globalization;
using System.Numerics;
using Farlane.Meshes;

namespace Farlane.Builder;

/// <summary>What the looks of a track piece follow from. The game checks the file; this reads only the lines it needs.</summary>
sealed record PieceShape(string Name)
{
    public const string File = "content/track/pieces.txt";

    static readonly string[] s_lanes = ["left", "middle", "right"];

    readonly List<(Vector3 Place, Vector3 Up)> m_knots = [];
    Vector3 m_exit = Vector3.UnitZ;

    public string Type { get; private set; } = "";

    /// <summary>Lanes without floor, -1 to 1.</summary>
    public int[] Missing { get; private set; } = [];
    public bool IsBent => m_knots.Count > 1;

    public static List<PieceShape> ReadAll()
    {
        List<PieceShape> pieces = [];
        foreach ((int index, string line) in System.IO.File.ReadLines(File).Index())
        {
            // Text from # on is dropped, so a blank or comment line gives no words and matches no
            // case.
            string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            try
            {
                // Lines before the first piece have no shape to go to and are passed over.
                if (words is ["piece", string name])
                    pieces.Add(new PieceShape(name));
                else
                    pieces.LastOrDefault()?.Take(words);
            }
            catch (FormatException problem)
            {
                // Index counts from 0, the lines in the message from 1.
                throw new RecipeError(File, index + 1, problem.Message);
            }
        }
        return pieces;
    }

    public Station[] Path(float spacing) => Road.Twist([.. m_knots], m_exit, spacing);

    static Vector3 Numbers(string[] words) => new([.. words.Select(word => float.Parse(word, CultureInfo.InvariantCulture))]);

    void Take(string[] words)
    {
        switch (words)
        {
            case ["type", string type]:
                Type = type;
                break;
            case ["missing", .. var lanes]:
                // The place in s_lanes less one is the lane: left gives -1, right gives 1.
                Missing = [.. lanes.Select(lane => s_lanes.IndexOf(lane) - 1)];
                break;
            case ["exit", .. { Length: 3 } exit]:
                m_exit = Vector3.Normalize(Numbers(exit));
                break;
            case ["knot", .. { Length: 3 or 6 } knot]:
                // Three numbers are a place with up along y; six bring an up of their own.
                m_knots.Add((Numbers(knot[..3]), knot.Length == 6 ? Numbers(knot[3..]) : Vector3.UnitY));
                break;
        }
    }
}
