namespace Farlane.Playtest;

/// <summary>Brings the focus to a button with the arrow keys, as a player without a pointer does, and presses Enter.</summary>
static class KeyWalk
{
    const int MostSteps = 40;

    static readonly (Key Key, Vector2 Way)[] s_arrows =
        [(Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX), (Key.Down, -Vector2.UnitY), (Key.Up, Vector2.UnitY)];

    static SceneObject? Focused => Focus.IsShown ? Focus.Selected : null;

    public static void Press(Session session, SceneObject button)
    {
        var tried = new HashSet<(SceneObject?, Key)>();
        for (int step = 0; Focused != button; step++)
        {
            if (step == MostSteps)
                throw new ScriptFailure($"no arrows lead to {button}; the focus is at {Focused?.ToString() ?? "nothing"}");
            Key next = ByDirection(button).FirstOrDefault(key => !tried.Contains((Focused, key)), Key.Tab);
            tried.Add((Focused, next));
            Characters.Type courier = Carousel.FrontCharacter;
            Strike(session, next);

            // On Play, an arrow to the side changes the courier. Nobody runs with one whom he did not choose.
            if (Carousel.FrontCharacter != courier)
                Strike(session, next == Key.Left ? Key.Right : Key.Left);
        }
        Strike(session, Key.Enter);
    }

    /// <summary>The arrow that points towards the button first.</summary>
    static IEnumerable<Key> ByDirection(SceneObject button)
    {
        Vector2 way = PlaceOf(button) - (Focused is { } from ? PlaceOf(from) : Vector2.Zero);
        return s_arrows.OrderByDescending(arrow => Vector2.Dot(arrow.Way, way)).Select(arrow => arrow.Key);
    }

    static Vector2 PlaceOf(SceneObject target) => ((RectTransform)target.Transform).OnScreen.Centre;

    static void Strike(Session session, Key key)
    {
        session.Hands.Press(key);
        while (session.Hands.IsBusy)
            session.Step();
        session.Step();
    }
}
