namespace Farlane.Game;

/// <summary>Whether the machine has a network, asked once in a second of game time.</summary>
public sealed class Internet : MonoSingleton<Internet>
{
    static readonly Wait s_interval = Wait.Seconds(1);
    static bool s_internetState = true;

    public static bool ConnectionAvailable() => s_internetState;

    protected override void Start() => StartRoutine(Watch());

    static IEnumerator Watch()
    {
        while (true)
        {
            bool isOnline = Machine.IsOnline;
            if (isOnline != s_internetState)
                StoreChanges.Announce();
            s_internetState = isOnline;
            yield return s_interval;
        }
    }
}
