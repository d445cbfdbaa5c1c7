namespace Farlane.Game;

/// <summary>Stands in: the device's id, which never arrives.</summary>
public static class UserIdentification
{
    public static string Current => "id_not_received";
    public static string Generate => Current.ToUpperInvariant();
}
