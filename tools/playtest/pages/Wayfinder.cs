namespace Farlane.Playtest;

/// <summary>Gets on through pages and dialogs as a person would: by a button that he knows, else by trying the usual keys.</summary>
/// <param name="keys">Tried in turn; after them, any button that can be pressed.</param>
sealed class Wayfinder(Random chance, params Key[] keys)
{
    const double SecondsBetweenMoves = .7;

    double m_nextMove;
    int m_tries;

    public bool IsDue(Session session) => !session.Hands.IsBusy && session.Seconds >= m_nextMove;

    /// <summary>Takes or leaves whatever comes up, until the button has been within reach for a second.</summary>
    public static void GetTo(Session session, string button)
    {
        const double Patience = 120;
        var way = new Wayfinder(new Random((int)session.Options.Seed), Key.Escape, Key.Escape, Key.Escape, Key.Enter);
        bool IsThere() => Buttons.WithinReach().Exists(shown => shown.Name == button);
        for (double end = session.Seconds + Patience; !session.PassUntil(IsThere, 1.5) || session.PassUntil(() => !IsThere(), 1);)
        {
            if (session.Seconds > end)
                throw new ScriptFailure($"no way leads to {button}; there are: {Buttons.Names()}");
            if (!IsThere() && GameState.IsSettled && !MenuTriggers.Instance.IsPreparing)
                way.Move(session, "Claim", "End run");
        }
    }

    /// <summary>Presses a button as often as there is one, and closes the dialogs that come of it.</summary>
    public static void PressAll(Session session, string button)
    {
        bool IsThere() => Buttons.WithinReach().Exists(shown => shown.Name == button);
        var way = new Wayfinder(new Random((int)session.Options.Seed), Key.Enter);
        while (session.PassUntil(() => IsThere() || DialogStack.IsDialogShown, 2))
        {
            way.Move(session, button);
            session.PassUntil(() => way.IsDue(session), 2);
        }
    }

    /// <summary>Makes one move. The first of the known buttons that is within reach wins.</summary>
    public void Move(Session session, params string[] known)
    {
        m_nextMove = session.Seconds + SecondsBetweenMoves;
        List<Pressable> buttons = Buttons.WithinReach();
        if (known.SelectMany(name => buttons.Where(button => button.Name == name)).FirstOrDefault() is { } wanted)
        {
            m_tries = 0;
            session.Hands.Tap(wanted.Place);
            return;
        }
        int turn = m_tries++ % (keys.Length + 1);
        if (turn < keys.Length)
            session.Hands.Press(keys[turn]);
        else if (buttons.Count > 0)
            session.Hands.Tap(buttons[chance.Next(buttons.Count)].Place);
    }
}
