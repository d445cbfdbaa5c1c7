using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>On the results page: the player's neighbours on the weekly board. Without a board the run's summary stands there.</summary>
public sealed class ResultsRivals : Component
{
    [Authored] EndlessList m_list = null!;
    [Authored] SceneObject m_summary = null!;

    /// <summary>What the list shows, since the manager's rows change under it.</summary>
    LeaderboardManager.LeaderboardEntry[] m_shown = [];

    static List<LeaderboardManager.LeaderboardEntry> Rows => LeaderboardManager.Instance.EntriesWeekAround;

    protected override void Wake() => m_list.WhenFilled = (index, row) => row.Need<LeaderboardEntryItem>().SetData(m_shown[index]);

    protected override void OnEnabled() => m_shown = [];

    protected override void LateStep()
    {
        bool hasBoard = Rows.Count > 0 && !LeaderboardManager.Instance.IsUnreachable(LeaderboardManager.Weekly);
        m_list.Object.Active = hasBoard;
        m_summary.Active = !hasBoard;
        if (!hasBoard || CollectionsMarshal.AsSpan(Rows).SequenceEqual(m_shown))
            return;
        m_shown = [.. Rows];
        m_list.Show(m_shown.Length);
        m_list.ScrollTo(Rows.FindIndex(row => row.IsPlayer) - 1);
    }
}
