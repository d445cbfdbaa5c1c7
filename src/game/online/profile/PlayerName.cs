namespace Farlane.Game;

/// <summary>What the two places that rename the player share.</summary>
static class PlayerName
{
    public static string Current => PlayFabManager.DisplayName;

    /// <summary>The null character, which a field drops, for all but letters, digits and white space.</summary>
    public static char IsInputCharValid(char addedChar)
        => char.IsLetterOrDigit(addedChar) || char.IsWhiteSpace(addedChar) || IsThaiVowelOrTone(addedChar) ? addedChar : '\0';

    public static bool IsNameValid(string name) => Loop.Doors.Platform.Sdk<IWordFilter>() is not { } filter || !name.Split().Any(filter.IsOffensive);

    /// <summary>False for scripts that no font has, whose letters everybody would see as question marks.</summary>
    public static bool CanBeShown(string name) => name.All(character => char.IsWhiteSpace(character) || Font.For(character) is not null);

    /// <summary>A long name without a space may break in its middle. On one line of a board it would be small print.</summary>
    public static string ForBoards(string name)
    {
        const int Long = 16;
        int middle = name.Length / 2;
        return name.Length > Long && !name.Contains(' ') && char.IsLetterOrDigit(name[middle]) ? name.Insert(middle, "\u200B") : name;
    }

    /// <summary>When the name is not taken, the caller hears of it and then the player, as soon as no click or dialog is in the way.</summary>
    public static void Change(string name, Action? onDone, Action? onRefused)
    {
        if (name == Current)
            onDone?.Invoke();
        else if (!CanBeShown(name))
            Refuse("SETTINGS_NAME_NOT_SHOWN");
        else if (IsNameValid(name))
            PlayFabManager.SetPlayerName(name, onDone, onFailed: () => Refuse("SETTINGS_NAME_NOT_CHANGED"));
        else
            Refuse("SETTINGS_INAPPROPRIATE_PLAYER_NAME_DESC");

        void Refuse(string reasonId) => MenuStack.Instance.StartRoutine(Tell(reasonId, onRefused));
    }

    /// <summary>
    /// Whoever ends the typing with a click on a button gets where it leads: a message in the middle of the click would cover it, and
    /// one right after it a dialog that the button has opened.
    /// </summary>
    static IEnumerator Tell(string reasonId, Action? onRefused)
    {
        yield return Wait.Until(() => Input.Touches.Count == 0 && !MenuStack.IsMoving && DialogStack.Top is null or ChangeUserNameCtrl);
        onRefused?.Invoke();
        Dialog_Message.Tell("SETTINGS_INAPPROPRIATE_PLAYER_NAME", reasonId);
    }

    /// <summary>Most of them are no letters of their own but marks on one.</summary>
    static bool IsThaiVowelOrTone(char character) => character is '\u0E31' or (>= '\u0E34' and <= '\u0E3A') or (>= '\u0E47' and <= '\u0E4E');
}
