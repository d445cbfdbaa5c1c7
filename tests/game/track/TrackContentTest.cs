/*
 * Checks the shipped templates and the parsers of templates and pieces. The first tests load the
 * real content from disk and collect the names of templates that break a rule, so that a failure
 * lists the culprits at once. CarefulRunner decides whether a Course can be passed with a given
 * pause between swipes. The last two put a faulty text into memory files and expect a ContentError
 * naming file, line and reason. Each path restarts the loop with its own files before it loads.
 */
namespace Farlane.Tests;

public class TrackContentTest
{
    static readonly GameplayTemplate.Group[] s_drawn = [GameplayTemplate.Group.Standard, GameplayTemplate.Group.Gap, GameplayTemplate.Group.Bonus, GameplayTemplate.Group.Approach];
    static readonly GameplayTemplate.Group[] s_bareNowhere = [.. s_drawn, GameplayTemplate.Group.Opening, GameplayTemplate.Group.Landing];
    /// <summary>
    /// Must stay in falling order, since the checker test takes the first pause that passes as the
    /// longest.
    /// </summary>
    static readonly double[] s_pauses = [1.5, 1.2, 1.0, 0.9, 0.8, 0.7, 0.6, 0.5, 0.4, 0.3, 0.2];

    [Fact]
    public void Every_template_leaves_the_time_between_swipes_that_its_difficulty_promises()
    {
        IEnumerable<string> tooHard = LoadTemplates()
            .Where(template => !CanPass(template, pause: template.MinDifficulty switch { < 3 => 0.9, < 6 => 0.7, _ => 0.4 }))
            .Select(template => template.Name);
        Assert.Empty(tooHard);
    }

    [Fact]
    public void The_rings_of_every_template_show_a_way_that_can_be_run()
    {
        // One starting lane is enough here, while CanPass demands a way from every lane: the rings
        // need to show a way, not to serve each lane.
        IEnumerable<string> misleading = LoadTemplates()
            .Where(template => !Course.Lanes.Any(new CarefulRunner(Course.AlongRings(template), template.MinDifficulty < 3 ? 0.7 : 0.4).CanPassFrom))
            .Select(template => template.Name);
        Assert.Empty(misleading);
    }

    [Fact]
    public void No_template_is_too_quiet_to_be_drawn()
    {
        IEnumerable<string> neverDrawn = LoadTemplates()
            .Where(template => s_drawn.Any(template.ContainsGroup) && !IdleRows.All(4).Admits(template))
            .Select(template => template.Name);
        Assert.Empty(neverDrawn);
    }

    [Fact]
    public void No_template_leaves_the_road_bare()
    {
        IEnumerable<string> bare = LoadTemplates()
            .Where(template => s_bareNowhere.Any(template.ContainsGroup) && LongestBareStretch(template) > 2)
            .Select(template => template.Name);
        Assert.Empty(bare);
    }

    /// <summary>
    /// Guards the checker itself: one that passed everything would give 1.5 for the hard templates
    /// too. A result of 1.5 means at least that, as no longer pause is tried, and a template that
    /// fails even 0.2 makes First throw.
    /// </summary>
    [Theory]
    [InlineData("easy_hop_01", 1.5)]
    [InlineData("gap_isle_01", 1.5)]
    [InlineData("patrol_01", 1.0)]
    [InlineData("hard_weave_01", 0.4)]
    [InlineData("hard_stairs_01", 0.4)]
    public void The_checker_tells_easy_templates_from_hard_ones(string name, double longestPause)
    {
        GameplayTemplate template = LoadTemplates().Single(template => template.Name == name);
        Assert.Equal(longestPause, s_pauses.First(pause => CanPass(template, pause)));
    }

    [Theory]
    [InlineData("6x . . . .", 5, "4 cells")]
    [InlineData(". . q . .", 5, "unknown cell")]
    [InlineData("0x . . . . .", 5, "count of rows")]
    [InlineData("x . . . .", 5, "outer cell")]
    [InlineData(". . g . .", 5, "_ g _")]
    [InlineData(". > x . .", 5, "patrol")]
    [InlineData(". to . . .", 5, "nobody can jump")]
    [InlineData("4x . _ _ _ .", 5, "full gap of 4")]
    [InlineData("2x . _ _ _ .\n3x . . . . .\n2x . _ _ _ .", 7, "between two gaps")]
    [InlineData("7x . o o o .", 1, "21 rings")]
    [InlineData("end\ntemplate a", 6, "already")]
    [InlineData("template b", 1, "has no \"end\"")]
    public void A_faulty_template_is_refused_with_file_and_line(string rows, int line, string reason)
    {
        StartWith(GameplayTemplateDatabase.File, $"template a\ngroups Standard\nrows\n5x . . . . .\n{rows}\n3x . . . . .\nend");
        AssertRefused(() => GameplayTemplateDatabase.Load(), $"track/templates.txt({line})", reason);
    }

    [Theory]
    [InlineData("piece a\ntype Ramp", 2, "no PieceType")]
    [InlineData("piece a\ntype Straight\nlength 10 1,5", 3, "no number")]
    [InlineData("piece a\ntype Straight\nlength 10 80\nzones moon", 4, "no zone moon")]
    [InlineData("piece a\ntype CurveLeft\nknot 0 0 1", 3, "first knot")]
    [InlineData("piece a\ntype CurveLeft\nknot 0 0 0", 1, "two knots")]
    [InlineData("piece a\ntype Gap\nlength 5 9", 1, "miss lanes")]
    [InlineData("piece bend\ntype Straight\nlength 10 80", 1, "named wrongly")]
    [InlineData("piece a\ntype SetPieceLoop\nknot 0 0 0\nknot 0 0 9\ncamera 1 0 0 0 0 0 1", 1, "hand the camera back")]
    public void A_faulty_piece_is_refused_with_file_and_line(string piece, int line, string reason)
    {
        StartWith(TrackDatabase.PiecesFile, piece + "\nend");
        AssertRefused(() => TrackDatabase.Load(), $"track/pieces.txt({line})", reason);
    }

    static bool CanPass(GameplayTemplate template, double pause) => Course.Lanes.All(new CarefulRunner(new Course(template), pause).CanPassFrom);

    /// <summary>In rows, the seam with a next template included. Finds do not count, since most of them stay away.</summary>
    static int LongestBareStretch(GameplayTemplate template)
    {
        int longest = 0;
        int rows = 0;
        // The rows run twice to count across the seam: one bare row at the start and two at the
        // end make a stretch of 3, which is over the limit of 2. A template that is bare
        // throughout counts double its length.
        foreach (TemplateRow row in template.Rows.Concat(template.Rows))
        {
            bool isBare = row.LanesWith(~TemplateCell.Finds) == LaneSet.None && row.HighRings == LaneSet.None;
            rows = isBare ? rows + 1 : 0;
            longest = Math.Max(longest, rows);
        }
        return longest;
    }

    static IReadOnlyList<GameplayTemplate> LoadTemplates()
    {
        Loop.Start(FarlaneGame.Setup(new Doors { Files = new DiskFiles(Path.GetTempPath(), Installation.Content) }));
        return GameplayTemplateDatabase.Load();
    }

    static void StartWith(string file, string text)
        => Loop.Start(FarlaneGame.Setup(new Doors { Files = new MemoryFiles { [TrackDatabase.ZonesFile] = "zone grass\nend", [file] = text } }));

    static void AssertRefused(Action load, string place, string reason)
    {
        string message = Assert.Throws<ContentError>(load).Message;
        Assert.StartsWith(place, message);
        Assert.Contains(reason, message);
    }
}
