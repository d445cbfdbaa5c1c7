namespace Farlane.Game;

/// <summary>Stands in: the short fixed messages, as far as anybody has one to tell.</summary>
public static class DialogContent_GeneralInfo
{
    public enum Type
    {
        NotEnoughRings,
        NotEnoughVKR_Vesper,
        ReviveConversion,
        CharacterDownloadFailed,
        AgeChanged,
    }

    public static void Display(Type type)
    {
        Dialog_GeneralInfo.Instance.SetContent(type);
        DialogStack.ShowDialog("General Info Dialog");
    }

    public static Content GetContent(Type dialogType) => dialogType switch
    {
        Type.NotEnoughRings => new("NOT_ENOUGH_RINGS", "NOT_ENOUGH_RINGS_INFO", "ui/gold_ring"),
        Type.NotEnoughVKR_Vesper => new("NOT_ENOUGH_VORN_RINGS_HEADER_VESPER", "NOT_ENOUGH_VORN_RINGS_INFO_VESPER", "ui/star_ring"),
        Type.ReviveConversion => new("DIALOG_REVIVE_CONVERT_TITLE", "DIALOG_REVIVE_CONVERT_BODY", "ui/star_ring"),
        Type.CharacterDownloadFailed => new("WALLPAPERS_DOWNLOADED_FAIL_TITLE", "ASSET_CHARACTER_DOWNLOAD_ERROR", "ui/warning"),
        Type.AgeChanged => new("", "AGE_CHANGED_TEXT", "ui/age"),
        _ => throw new ArgumentOutOfRangeException(nameof(dialogType)),
    };

    public sealed record Content(string m_titleLoc, string m_infoLoc, string Picture);
}
