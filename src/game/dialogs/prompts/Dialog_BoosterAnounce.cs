namespace Farlane.Game;

/// <summary>Introduces the boosters.</summary>
public sealed class Dialog_BoosterAnounce : Component
{
    public static void Display() => DialogStack.ShowDialog("Booster Announcement Dialog");
}
