namespace Farlane.Engine;

/// <summary>Pages by keyboard: arrows and Tab move the focus among all that a pointer could reach, Enter and Space press.</summary>
static class FocusKeys
{
    // A step to the side counts this much more than one ahead, so that the focus stays in its row or column.
    const float CostOfAside = 1.5f;

    /// <summary>
    /// The next one in the same row (X) or column (Y) goes before a closer one aside, as long as it begins within so many times the way to
    /// the far end of that one.
    /// </summary>
    static readonly Vector2 s_holdOfLine = new(1.2f, 1);

    static readonly List<PageComponent> s_reachable = [];

    /// <summary>Where the focus was on each page and dialog that another one has covered, the last at the end.</summary>
    static readonly List<SceneObject> s_left = [];

    internal static void Tell()
    {
        if (Focus.Selected is { } selected && (!Focus.FollowsKeys && Focus.IsShown || !IsReachable(selected)))
        {
            s_left.Add(selected);
            Focus.Select(null);
        }
        if (!Focus.FollowsKeys || !Focus.IsShown)
            s_left.Clear();
        else
            Return();
        if (!Focus.FollowsKeys)
        {
            // An arrow that is held down for something else does not move the focus on the page that follows.
            Input.StopRepeating();
            return;
        }
        if (Input.IsPressed(Key.Enter) && !Input.IsChorded(Key.Alt))
            Enter();
        else if (Input.IsPressed(Key.Space) && Focused() is { } focused and not TextField and not IFocusable { NeedsFocus: true })
            Submit(focused, Key.Space);
        else if (Input.IsStruck(Key.Tab) && !Input.IsChorded(Key.Alt))
            Cycle(Input.IsChorded(Key.Shift) ? -1 : 1);
        else if (Arrow() is { } direction)
            Move(direction);
    }

    internal static void Forget(SceneObject page) => s_left.RemoveAll(left =>
    {
        SceneObject? at = left;
        while (at is not null && at != page)
            at = at.Parent;
        return at is not null;
    });

    /// <summary>Back on a page, the player goes on where he left it.</summary>
    static void Return()
    {
        int last = s_left.FindLastIndex(IsReachable);
        if (last < 0)
            return;
        if (Focus.Selected is null)
            Focus.Select(s_left[last]);
        s_left.RemoveRange(last, s_left.Count - last);
    }

    static Vector2? Arrow()
    {
        if (Input.IsStruck(Key.Left))
            return -Vector2.UnitX;
        if (Input.IsStruck(Key.Right))
            return Vector2.UnitX;
        if (Input.IsStruck(Key.Down))
            return -Vector2.UnitY;
        return Input.IsStruck(Key.Up) ? Vector2.UnitY : null;
    }

    /// <summary>A button that the mouse has pressed is selected too, but the player does not see that and does not mean it.</summary>
    static PageComponent? Focused()
    {
        var focused = Focus.Selected?.Get<IFocusable>() as PageComponent;
        return Focus.IsShown || focused is TextField ? focused : null;
    }

    static PageComponent? Main()
    {
        Collect();
        return s_reachable.FindLast(static candidate => ((IFocusable)candidate).IsMain);
    }

    /// <summary>Where the keys begin when nothing is main: a dialog that sells something is about its price, not its X.</summary>
    static PageComponent? First() => s_reachable.Find(static candidate => ((IFocusable)candidate).Costs) ?? s_reachable.FirstOrDefault();

    /// <summary>From a button that has been greyed out since it was pressed, it only leads to the main one.</summary>
    static void Enter()
    {
        PageComponent? focused = Focused(), main = Main();
        bool isGreyed = focused is IFocusable { CanTakeFocus: false };
        if (main is not null && (isGreyed || focused is null && main is IFocusable { NeedsFocus: true }))
            Show(main);
        else
            Submit(focused ?? main, Key.Enter);
    }

    /// <summary>The stroke is used up, so that what the press brings onto the screen does not answer it too.</summary>
    static void Submit(PageComponent? target, Key key)
    {
        if (target is null)
            return;
        Input.Use(key);
        Guard.Run(target, static (component, _) => ((IFocusable)component).Submit(), 0);
    }

    static void Cycle(int step)
    {
        PageComponent? main = Main();
        int at = Focused() is { } from ? s_reachable.IndexOf(from) : -1;
        Show(at < 0 ? main ?? First() : s_reachable[(at + step + s_reachable.Count) % s_reachable.Count]);
    }

    static void Move(Vector2 direction)
    {
        PageComponent? focused = Focused(), from = focused ?? Main();
        if (from is not null && Steers(from, direction))
            return;

        // The first arrow only shows where the keys are. But whoever turns away from what costs something would pay with the Enter that follows.
        if (from is null || focused is null && !((IFocusable)from).Costs)
            Show(from ?? First());
        else
            Show(Neighbour(from, direction) ?? from);
    }

    static bool Steers(PageComponent focused, Vector2 direction)
    {
        try
        {
            return ((IFocusable)focused).Steer(direction);
        }
        catch (Exception fault)
        {
            Log.Fault(fault, focused);
            return true;
        }
    }

    /// <summary>A list is walked to its end before the focus leaves it, though its far rows lie behind other things.</summary>
    static PageComponent? Neighbour(PageComponent from, Vector2 direction)
    {
        Collect();
        ScrollView? list = from.Get<ScrollView>(Reach.Parents);
        return Nearest(from, direction, list) ?? Nearest(from, direction, null);
    }

    static PageComponent? Nearest(PageComponent from, Vector2 direction, ScrollView? within)
    {
        (int along, int across) = direction.X != 0 ? (0, 1) : (1, 0);
        Area start = from.Rect.OnScreen;
        PageComponent? nearest = null, inLine = null;
        float lowest = float.PositiveInfinity, lowestInLine = float.PositiveInfinity;
        foreach (PageComponent candidate in s_reachable)
        {
            if (within is null ? IsScrolledAway(candidate) : candidate.Get<ScrollView>(Reach.Parents) != within)
                continue;
            float cost = Cost(start, candidate.Rect.OnScreen, direction);
            if (cost < lowest)
                (nearest, lowest) = (candidate, cost);
            if (cost < lowestInLine && Gap(start, candidate.Rect.OnScreen)[across] == 0)
                (inLine, lowestInLine) = (candidate, cost);
        }
        if (nearest is null || inLine is null)
            return nearest;
        Area closer = nearest.Rect.OnScreen;
        float farEnd = Math.Abs((closer.Centre - start.Centre)[along]) + (closer.Size - start.Size)[along] / 2;
        return Gap(start, inLine.Rect.OnScreen)[along] < farEnd * s_holdOfLine[along] ? inLine : nearest;
    }

    /// <summary>From outside, a list is entered by a row that can be seen.</summary>
    static bool IsScrolledAway(PageComponent row)
        => row.Get<ScrollView>(Reach.Parents) is { } list && !list.Rect.OnScreen.Contains(row.Rect.OnScreen.Centre);

    static float Cost(Area from, Area to, Vector2 direction)
    {
        (int along, int across) = direction.X != 0 ? (0, 1) : (1, 0);
        Vector2 way = to.Centre - from.Centre;
        if (Vector2.Dot(way, direction) <= Math.Max(from.Size[along], to.Size[along]) / 2)
            return float.PositiveInfinity;
        Vector2 gap = Gap(from, to);
        return gap[along] + gap[across] * CostOfAside + way.Length() * .1f;
    }

    static Vector2 Gap(Area from, Area to) => Vector2.Max(Vector2.Zero, Vector2.Abs(to.Centre - from.Centre) - (from.Size + to.Size) / 2);

    static void Show(PageComponent? target)
    {
        if (target is null)
            return;
        Focus.IsShown = true;
        Focus.Select(target.Object);
        target.Object.Parent?.Get<ScrollView>(Reach.Parents)?.Reveal(target.Rect);
    }

    /// <summary>In drawing order.</summary>
    static void Collect()
    {
        s_reachable.Clear();
        foreach (Canvas canvas in Canvas.Shown)
            foreach (PageComponent component in canvas.Object.GetAll<PageComponent>(Reach.Children))
                if (component is IFocusable { CanTakeFocus: true } && component.IsRunning && component.Get<Canvas>(Reach.Parents) == canvas && IsReachable(component.Object))
                    s_reachable.Add(component);
    }

    /// <summary>Switched on, on a canvas that takes pointers, and under nothing of a higher one: a dialog's dimmer keeps the keys off the page too.</summary>
    static bool IsReachable(SceneObject target)
    {
        if (target.Get<IFocusable>() is not Component { IsRunning: true } || target.Transform is not RectTransform rect || !CanvasGroup.LetsPointersReach(target))
            return false;
        Canvas? own = target.Get<Canvas>(Reach.Parents);
        Vector2 middle = (target.Get<ScrollView>(Reach.Parents)?.Rect ?? rect).OnScreen.Centre;
        Listing<Canvas> canvases = Canvas.Shown;
        for (int i = canvases.Count - 1; i >= 0; i--)
        {
            if (canvases[i] == own)
                return Raycaster.Serves(canvases[i]);
            if (Raycaster.Cast(canvases[i], middle) is not null)
                return false;
        }
        return false;
    }
}
