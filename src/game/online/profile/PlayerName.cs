namespace Farlane.Game;

/// <summary>What the two places that rename the player share.</summary>
static class PlayerName
{
    public static string Current => PlayFabManager.DisplayName;

    /// <summary>The null character, which a field drops, for all but letters, digits and white space.</summary>
    public static char IsInputCharValid(char addedChar) => char.IsLetterOrDigit(addedChar) || char.IsWhiteSpace(addedChar) ? addedChar : '\0';

    public static bool IsNameValid(string name) => Loop.Doors.Platform.Sdk<IWordFilter>() is not { } filter || !name.Split().Any(filter.IsOffensive);

    /// <summary>Tells the player when the name is not taken, and then the caller.</summary>
    public static void Change(string name, Action? onDone, Action? onRefused)
    {
        if (name == Current)
            onDone?.Invoke();
        else if (IsNameValid(name))
            PlayFabManager.SetPlayerName(name, onDone, onFailed: () => Refuse("SETTINGS_NAME_NOT_CHANGED"));
        else
            Refuse("SETTINGS_INAPPROPRIATE_PLAYER_NAME_DESC");

        void Refuse(string reasonId)
        {
            onRefused?.Invoke();
            Dialog_Message.Tell("SETTINGS_INAPPROPRIATE_PLAYER_NAME", reasonId);
        }
    }
}
