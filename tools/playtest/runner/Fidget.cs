/*
 * Feeds random input to the game from the frame hook. When the clock has passed m_nextMove and the
 * hands are free, it first draws the moment of the next move and then one action for now. Every
 * draw comes from the one seeded generator, so an added or reordered draw changes what a seed
 * plays.
 */
namespace Farlane.Playtest;

/// <summary>Strikes keys and swipes at random: now in a flurry, now not at all for a while.</summary>
/// <param name="longestRest">Seconds.</param>
sealed class Fidget(ulong seed, double longestRest) : IPassenger
{
    const double LongestPauseInFlurry = 0.3;

    static readonly Key[] s_keys = [Key.Left, Key.Right, Key.Up, Key.Down, Key.Space];
    static readonly string[] s_swipes = ["left", "right", "up", "down"];

    readonly Random m_chance = new((int)seed);
    double m_nextMove;

    public void BeforeFrame(Session session)
    {
        if (GameState.GetMode() != GameState.Mode.Game || session.Seconds < m_nextMove || session.Hands.IsBusy)
            return;
        // The range is drawn anew each time: with a longestRest of 10, a factor of 0.5 waits 5 s
        // in one case of three and 0.15 s in the others.
        m_nextMove = session.Seconds + m_chance.NextDouble() * (m_chance.Next(3) == 0 ? longestRest : LongestPauseInFlurry);
        switch (m_chance.Next(8))
        {
            case 0: session.Hands.Swipe(Any(s_swipes)); break;
            case 1: StrikeTogether(session.Hands, Any(s_keys), Any(s_keys)); break;
            default: session.Hands.Press(Any(s_keys)); break;
        }
    }

    /// <summary>
    /// Both keys go down before either comes up. They are drawn independently, so they may be the
    /// same key.
    /// </summary>
    static void StrikeTogether(Hands hands, Key one, Key other) =>
        hands.Happen(new WindowEvent.KeyDown(one), new WindowEvent.KeyDown(other), new WindowEvent.KeyUp(one), new WindowEvent.KeyUp(other));

    T Any<T>(T[] choices) => choices[m_chance.Next(choices.Length)];
}
