namespace Farlane.Game;

/// <summary>Stands in: the dialog that presents a courier.</summary>
public static class Dialog_LockedCharacter
{
    public enum eDialogType
    {
        locked = 1,
        unlocked = 2,
    }

    public static void Display(Characters.Type character, eDialogType dialogType)
    {
    }
}
