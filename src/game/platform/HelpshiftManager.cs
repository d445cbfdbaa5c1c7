namespace Farlane.Game;

/// <summary>Stands in: the support desk, which never writes.</summary>
public sealed class HelpshiftManager
{
    static readonly HelpshiftManager s_instance = new();

    public int unreadMessengerCount => 0;

    public static HelpshiftManager GetInstance() => s_instance;
}
