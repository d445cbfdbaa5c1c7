using System.Runtime.InteropServices;
using LeaderboardEntry = Farlane.Game.LeaderboardManager.LeaderboardEntry;

namespace Farlane.Game;

/// <summary>
/// On the results page: the player's neighbours on the weekly board. When the score is counted, he climbs past those whom he has beaten.
/// Without a board the run's summary stands there.
/// </summary>
public sealed class ResultsRivals : Component
{
    const float SecondsOfClimb = .9f;

    /// <summary>So many he passes at the foot of the climb, and as many at its head. More would rush by unread.</summary>
    const int PassedAtEachEnd = 2;

    /// <summary>All but the player, who stands in its gap.</summary>
    [Authored] EndlessList m_list = null!;
    [Authored] LeaderboardEntryItem m_own = null!;
    [Authored] SceneObject m_summary = null!;

    /// <summary>What is shown, or will be at the end of the climb.</summary>
    LeaderboardEntry[] m_rows = [];
    LeaderboardEntry[] m_others = [];
    bool m_isNew;
    Routine? m_climb;

    static List<LeaderboardEntry> Rows => LeaderboardManager.Instance.EntriesWeekAround;

    protected override void Wake() => m_list.WhenFilled = (index, row) =>
    {
        row.Need<LeaderboardEntryItem>().SetData(m_others[index]);
        row.Need<CanvasGroup>().Opacity = 1;

        // In front of the new row, too.
        m_own.Object.Place = m_own.Object.Parent!.Children.Count - 1;
    };

    /// <summary>The page comes first, and then reports the run: these are the places from before it.</summary>
    protected override void OnEnabled()
    {
        m_climb?.Stop();
        m_rows = [.. Rows];
        m_isNew = true;
    }

    protected override void LateStep()
    {
        bool hasBoard = Rows.Count > 0 && !LeaderboardManager.Instance.IsUnreachable(LeaderboardManager.Weekly);
        m_list.Object.Active = hasBoard;
        m_summary.Active = !hasBoard;
        if (!hasBoard)
            return;
        if (m_isNew || m_climb is { IsRunning: true } && Input.IsAnythingPressed)
            ShowRows();
        else if (m_climb is not { IsRunning: true } && GameOverScreen.EndGameActiveAndFinished && !CollectionsMarshal.AsSpan(Rows).SequenceEqual(m_rows))
            TakeRows();
    }

    static int OwnPlaceIn(LeaderboardEntry[] rows) => Array.FindIndex(rows, row => row.IsPlayer);

    void TakeRows()
    {
        LeaderboardEntry[] before = m_rows;
        m_rows = [.. Rows];
        int from = OwnPlaceIn(before), to = OwnPlaceIn(m_rows);
        if (from >= 0 && to >= 0 && m_rows[to].rank < before[from].rank)
            m_climb = StartRoutine(Climb(before, from, to));
        else
            ShowRows();
    }

    void ShowRows()
    {
        m_isNew = false;
        m_climb?.Stop();
        int own = OwnPlaceIn(m_rows);
        m_own.Object.Active = own >= 0;
        if (own >= 0)
            m_own.SetData(m_rows[own]);
        ShowOthers(m_rows, own);
    }

    void ShowOthers(IEnumerable<LeaderboardEntry> rows, float ownPlace)
    {
        m_others = [.. rows.Where(row => !row.IsPlayer)];
        m_list.Gap = ownPlace < 0 ? float.PositiveInfinity : ownPlace;
        m_list.Show(m_others.Length);
        MoveTo(ownPlace);
    }

    void MoveTo(float ownPlace)
    {
        if (ownPlace < 0)
            return;
        m_list.Gap = ownPlace;
        m_list.Centre(ownPlace);
        var rect = (RectTransform)m_own.Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = -ownPlace * (rect.SizeDelta.Y + m_list.Spacing) };
    }

    /// <summary>From his old neighbours to his new ones. Whoever stands between is left out, be it hundreds.</summary>
    IEnumerator Climb(LeaderboardEntry[] before, int from, int to)
    {
        LeaderboardEntry[] left = [.. before.Where(old => !Array.Exists(m_rows, row => row.playerId == old.playerId))];
        LeaderboardEntry[] others = [.. m_rows.Concat(left).Where(row => !row.IsPlayer)];
        string? nextBelow = before.ElementAtOrDefault(from + 1)?.playerId;
        int start = Array.FindIndex(others, row => row.playerId == nextBelow);
        if (start < 0)
            start = others.Length;

        // The new rows tell the ranks from after the climb, and whom he has yet to pass is still one better.
        for (int i = to; i < Math.Min(start, m_rows.Length - 1); i++)
            others[i] = Moved(others[i], -1);
        if (start - to > 2 * PassedAtEachEnd)
        {
            others = [.. others[..(to + PassedAtEachEnd)], .. others[(start - PassedAtEachEnd)..]];
            start = to + 2 * PassedAtEachEnd;
        }
        ShowOthers(others, start);
        m_own.SetData(m_rows[to]);
        int below = start;
        return RealTime.Animate(SecondsOfClimb, share =>
        {
            float way = EaseUtilities.InOutSinusoidal(share);
            float place = float.Lerp(start, to, way);
            for (; below > to && place < below - .5f; below--)
            {
                m_others[below - 1] = Moved(m_others[below - 1], 1);
                m_list.Show(m_others.Length);
            }
            MoveTo(place);
            FadeCutRows();

            // Where some are left out he counts through their ranks.
            int best = below > 0 ? m_others[below - 1].rank + 1 : 0;
            int worst = below < m_others.Length ? m_others[below].rank - 1 : before[from].rank;
            m_own.ShowRank(Math.Max(best, Math.Min(worst, (int)MathF.Round(float.Lerp(before[from].rank, m_rows[to].rank, way)))));
            if (share == 1)
                ShowRows();
        });
    }

    static LeaderboardEntry Moved(LeaderboardEntry row, int by) => row.At(row.rank + by, row.score);

    /// <summary>What the player's row or an edge of the window leaves of another one would flicker by as a sliver.</summary>
    void FadeCutRows()
    {
        const float Sliver = .35f, Most = .9f;
        Area window = ((RectTransform)m_list.Transform).OnScreen, own = ((RectTransform)m_own.Transform).OnScreen;
        foreach (SceneObject row in m_own.Object.Parent!.Children)
            if (row != m_own.Object && row.Active)
            {
                Area box = ((RectTransform)row.Transform).OnScreen;
                float seen = (box.Within(window).Height - box.Within(own).Height) / box.Height;
                row.Need<CanvasGroup>().Opacity = Math.Clamp((seen - Sliver) / (Most - Sliver), 0, 1);
            }
    }
}
