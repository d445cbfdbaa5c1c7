namespace Farlane.Game;

/// <summary>Sharing goes through the share sheet; this older way is offered and does nothing.</summary>
public static class ZVSocial
{
    public static bool IsAvailable() => true;

    public static void ShareMessage(string Message)
    {
    }
}
