namespace Farlane.Game;

/// <summary>Stands in: the dialog that tells one thing. It shows nothing yet.</summary>
public static class DialogContent_GeneralInfo
{
    public enum Type
    {
        CharacterDownloadFailed,
        AgeChanged,
        ReviveConversion,
    }

    public static void Display(Type type) => Log.Info($"Not told: {type}");
}
