/*
 * Times one named event sent to 20 registered listeners, bare or with an int and two floats.
 */
namespace Farlane.Benchmarks;

/// <summary>One event to 20 handlers, without values and with three.</summary>
public class BusBenchmarks
{
    [GlobalSetup]
    public void Register()
    {
        Loop.Start(FarlaneGame.Setup());
        for (int i = 0; i < 20; i++)
        {
            var listener = new Listener();
            EventDispatch.RegisterInterest("OnJump", listener);
            EventDispatch.RegisterInterest("OnRingStreakCompleted", listener);
        }
    }

    [Benchmark]
    public void Bare() => EventDispatch.GenerateEvent("OnJump");

    [Benchmark]
    public void WithValues() => EventDispatch.GenerateEvent("OnRingStreakCompleted", 5, 1f, 2f);

    sealed class Listener
    {
        int m_sum;

        /// <summary>
        /// Nothing here calls the handlers directly: each is named Event_ and then the event's
        /// name, and takes the values in the order they are sent.
        /// </summary>
        void Event_OnJump() => m_sum++;

        void Event_OnRingStreakCompleted(int length, float first, float last) => m_sum += length;
    }
}
