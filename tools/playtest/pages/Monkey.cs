namespace Farlane.Playtest;

/// <summary>
/// Presses whatever is on the screen, in bouts and too fast for the pages. After each bout ordinary input must lead back to the main
/// menu, and at no time may a dialog stand over a live run.
/// </summary>
sealed class Monkey
{
    const int LongestBout = 80;
    const double LongestLife = 60;
    const double PatienceForTheWayBack = 120;
    const double LongestDialogOverRun = .25;
    const int MovesRemembered = 16;

    static readonly Key[] s_keys = [Key.Enter, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Backspace];
    static readonly string[] s_swipes = ["left", "right", "up", "down"];
    static readonly string[] s_sizes = ["540x960", "960x540", "320x480", "700x700", "1280x720"];

    // Most moves come in the middle of the transition that the last one began; some after it.
    static readonly double[] s_pauses = [0, .02, .05, .1, .2, .4, .8, 2];

    readonly Session m_session;
    readonly Random m_chance;
    readonly Wayfinder m_way;
    readonly Queue<string> m_lastMoves = [];
    readonly SortedSet<string> m_seen = [];
    double m_lastUncovered;

    public Monkey(Session session)
    {
        m_session = session;
        m_chance = new Random((int)session.Options.Seed);
        m_way = new Wayfinder(m_chance, Key.Escape, Key.Escape, Key.Escape, Key.Enter);
    }

    Hands Hands => m_session.Hands;

    static bool IsInMainMenu
        => GameState.IsSettled && GameState.GetMode() == GameState.Mode.Menu && !MenuTriggers.Instance.IsPreparing && !DialogStack.IsDialogShown
            && Buttons.WithinReach().Any(button => button.Name is "Play" or "Unlock") && MenuStack.GetCurrentPageEnum() == MenuEnums.menu_main;

    static bool IsRunning => GameState.GetMode() == GameState.Mode.Game && Kestro.Tracker is { InternalMotionState.CurrentState: not MotionDeathState };

    static bool IsDialogOverRun => DialogStack.IsDialogShown && GameState.GetMode() == GameState.Mode.Game && Time.Delta > 0;

    public void Play(double seconds)
    {
        var size = new WindowSize(Screen.Width, Screen.Height);
        int bouts = 0;
        for (double end = m_session.Seconds + seconds; m_session.Seconds < end; bouts++)
        {
            PlayBout();
            FindTheWayBack();
        }
        m_session.Resize(size);
        m_session.Report.Value("monkey", new { bouts, seen = string.Join(", ", m_seen) });
    }

    void PlayBout()
    {
        for (int moves = m_chance.Next(1, LongestBout); moves > 0; moves--)
        {
            string where = Whereabouts();
            Remember(Move(), where);
            while (Hands.IsBusy)
                Step();
            Pass(Any(s_pauses));
        }
    }

    void FindTheWayBack()
    {
        for (double end = m_session.Seconds + PatienceForTheWayBack; ; Step())
        {
            if (!m_way.IsDue(m_session))
                continue;
            if (IsInMainMenu)
                return;
            if (m_session.Seconds > end)
                throw Failure($"no way leads back to the menu from {Whereabouts()}; within reach: {string.Join(", ", Buttons.WithinReach().Select(button => button.Name))}");
            m_way.Move(m_session, "Home", "End run");
        }
    }

    /// <summary>Does one thing and says what.</summary>
    string Move() => m_chance.Next(100) switch
    {
        < 30 when IsRunning => LetTheRunnerDie(),
        < 45 => PressButton(times: 1),
        < 55 => PressButton(times: 2),
        < 70 => Strike(Key.Escape),
        < 85 => Strike(Any(s_keys)),
        < 89 => TapAnywhere(),
        < 93 => Swipe(Any(s_swipes)),
        < 95 => Type(),
        < 97 => Resize(Any(s_sizes)),
        _ => LeaveAndReturn(),
    };

    /// <summary>Else every run would be paused and left, and the pages behind a death never seen.</summary>
    string LetTheRunnerDie()
    {
        for (double end = m_session.Seconds + LongestLife; IsRunning && m_session.Seconds < end;)
            Step();
        return "let the runner die";
    }

    string PressButton(int times)
    {
        if (Buttons.WithinReach() is not { Count: > 0 } buttons)
            return TapAnywhere();
        Pressable button = Any(buttons);
        for (int i = 0; i < times; i++)
            Hands.Tap(button.Place);
        return times == 1 ? $"press {button.Name}" : $"press {button.Name} twice";
    }

    string Strike(Key key)
    {
        Hands.Press(key);
        return $"key {key}";
    }

    string TapAnywhere()
    {
        var share = new Vector2(m_chance.NextSingle(), m_chance.NextSingle());
        Hands.Tap(share * new Vector2(Screen.Width, Screen.Height));
        return $"tap {share.X:0.00} {share.Y:0.00}";
    }

    string Swipe(string direction)
    {
        Hands.Swipe(direction);
        return $"swipe {direction}";
    }

    string Type()
    {
        string text = $"{m_chance.Next(100)}";
        Hands.Type(text);
        return $"type {text}";
    }

    string Resize(string size)
    {
        m_session.Resize(WindowSize.Parse(size));
        return $"size {size}";
    }

    string LeaveAndReturn()
    {
        bool minimises = m_chance.Next(2) == 0;
        Hands.Happen(minimises ? new WindowEvent.Paused(true) : new WindowEvent.Focused(false));
        Pass(.1 + Any(s_pauses));
        Hands.Happen(minimises ? new WindowEvent.Paused(false) : new WindowEvent.Focused(true));
        return minimises ? "minimise, restore" : "focus off, on";
    }

    void Pass(double seconds)
    {
        for (double end = m_session.Seconds + seconds; m_session.Seconds < end;)
            Step();
    }

    void Step()
    {
        m_session.Step();
        if (m_session.Report.Errors > 0)
            throw Failure("an error was logged");
        if (App.IsQuitting)
            m_session.Restart();
        if (!IsDialogOverRun)
            m_lastUncovered = m_session.Seconds;
        else if (m_session.Seconds - m_lastUncovered > LongestDialogOverRun)
            throw Failure($"\"{DialogStack.ShowingDialog}\" stands over a live run");
    }

    void Remember(string move, string where)
    {
        m_seen.Add(where);
        m_lastMoves.Enqueue($"{m_session.Seconds:0.00} {move} ({where})");
        if (m_lastMoves.Count > MovesRemembered)
            m_lastMoves.Dequeue();
    }

    static string Whereabouts()
    {
        if (!GameState.IsSettled)
            return "loading";
        return DialogStack.ShowingDialog ?? (MenuStack.GetMenuStackCount() > 0 ? $"{MenuStack.GetCurrentPageEnum()}" : $"{GameState.GetMode()}");
    }

    ScriptFailure Failure(string problem) => new($"{problem}. The last moves: {string.Join("; ", m_lastMoves)}");

    T Any<T>(IReadOnlyList<T> choices) => choices[m_chance.Next(choices.Count)];
}
