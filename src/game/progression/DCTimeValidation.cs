namespace Farlane.Game;

/// <summary>Stands in: whether the time comes from the server. Without one it never does.</summary>
public static class DCTimeValidation
{
    public static bool TrustedTime { get; set; }
}
