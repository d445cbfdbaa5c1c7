namespace Farlane.Game;

/// <summary>Stands in: the server's changes to the store. There are none to wait for.</summary>
public static class StoreModifier
{
    public static bool Ready { get; private set; }

    public static void Restart() => Ready = true;
}
