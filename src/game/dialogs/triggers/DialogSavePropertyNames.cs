namespace Farlane.Game;

/// <summary>What constraints save. Each key is one of these, followed by the dialog's id.</summary>
public static class DialogSavePropertyNames
{
    public const string DialogTimesShown = "DialogTimesShown_";
    public const string DialogDateLastShown = "DialogDateLastShown_";
    public const string DialogRunLastShown = "DialogRunLastShown_";
    public const string DialogDateTracked = "DialogDateTracked_";
    public const string RunCountAtDate = "DialogRunCountAtDate_";
}
