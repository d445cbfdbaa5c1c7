/*
 * Turns a kind of message into its title, text and picture, and shows it in the one general
 * dialog. Display closes a dismissed showing, gives the shared dialog its new kind and then asks
 * DialogStack to show it. GetContent is a plain lookup that keeps no state. A new message needs
 * both a member of Type and an arm in GetContent, since a kind without an arm throws.
 */
namespace Farlane.Game;

/// <summary>The short fixed messages of the game.</summary>
public static class DialogContent_GeneralInfo
{
    /// <summary>
    /// The numbers follow the order of the members, from 0 for FailedPurchase to 27 for
    /// UnsavedPurchase. A member put in the middle renumbers all after it, which matters wherever a
    /// kind is kept as a number; one added at the end leaves the others alone.
    /// </summary>
    public enum Type
    {
        FailedPurchase,
        VideoAdsNotAvailable,
        GameOffersNotAvailable,
        UnableToProcessPayment,
        NotEnoughRings,
        NotEnoughVKR,
        NotEnoughRings_Vesper,
        NotEnoughVKR_Vesper,
        RestorePurchaseFailed,
        RestorePurchaseNothing,
        LoggedOutOfFacebook,
        WallpaperDownloadFail,
        WallpaperDownloadSuccess,
        FreeRingsNotAvailable,
        ReviveConversion,
        NewGameUpdate,
        FBConnectivity,
        FBPostPermission,
        CharacterDownloadFailed,
        LoggedOutOfGooglePlay,
        InternetConnectivity,
        AgeChanged,
        ParentalGateFail,
        SaveReadFailed,
        SaveWriteFailed,
        DelayedPurchase,
        UnconfirmedPurchase,
        UnsavedPurchase,
    }

    /// <summary>
    /// Needs the dialog's instance to exist already, since it is read before anything is shown. A
    /// message that has not been dismissed is not closed first: the same instance simply gets the
    /// new kind.
    /// </summary>
    public static void Display(Type type)
    {
        // One that is on its way out has been read, and makes room.
        if (Dialog_GeneralInfo.Instance.IsDismissed)
            Dialog_GeneralInfo.Instance.Close();
        // The kind is set before the dialog is shown, so that it does not open with the message of
        // the time before.
        Dialog_GeneralInfo.Instance.SetContent(type);
        DialogStack.ShowDialog("General Info Dialog");
    }

    /// <summary>
    /// Several kinds share keys, so a changed translation can show up in more than one message.
    /// NotEnoughRings and NotEnoughVKR differ only in their picture, CharacterDownloadFailed
    /// borrows the title of the failed wallpaper, and UnsavedPurchase joins the title of a failed
    /// purchase to the text of a failed save. A number outside the enum, such as 28, ends in the
    /// exception.
    /// </summary>
    public static Content GetContent(Type dialogType) => dialogType switch
    {
        Type.FailedPurchase => new("PURCHASE_FAILED", "PURCHASE_FAILED_INFO", "ui/warning"),
        Type.VideoAdsNotAvailable => new("STORE_SPONSORED_VIDEO", "STORE_NO_VIDEOS", "ui/watch_video"),
        Type.GameOffersNotAvailable => new("MENU_GAME_OFFERS", "STORE_NO_OFFERS", "ui/offers"),
        Type.UnableToProcessPayment => new("OFFER_FAILED", "OFFER_FAILED_INFO", "ui/warning"),
        Type.NotEnoughRings => new("NOT_ENOUGH_RINGS", "NOT_ENOUGH_RINGS_INFO", "ui/gold_ring"),
        Type.NotEnoughVKR => new("NOT_ENOUGH_RINGS", "NOT_ENOUGH_RINGS_INFO", "ui/star_ring"),
        Type.NotEnoughRings_Vesper => new("NOT_ENOUGH_RINGS_HEADER_VESPER", "NOT_ENOUGH_RINGS_INFO_VESPER", "ui/gold_ring"),
        Type.NotEnoughVKR_Vesper => new("NOT_ENOUGH_VORN_RINGS_HEADER_VESPER", "NOT_ENOUGH_VORN_RINGS_INFO_VESPER", "ui/star_ring"),
        Type.RestorePurchaseFailed => new("RESTORE_PURCHASES", "RESTORE_PURCHASES_ERROR", "ui/warning"),
        Type.RestorePurchaseNothing => new("RESTORE_PURCHASES", "RESTORE_PURCHASES_NOTHING_RESTORED", "ui/restore_purchases"),
        Type.LoggedOutOfFacebook => new("OPTIONS_FACEBOOK_TITLE", "OPTIONS_FACEBOOK_CONFIRMATION_LOGOUT", "ui/social_login"),
        Type.WallpaperDownloadFail => new("WALLPAPERS_DOWNLOADED_FAIL_TITLE", "WALLPAPERS_DOWNLOADED_FAIL_BODY", "ui/warning"),
        Type.WallpaperDownloadSuccess => new("WALLPAPERS_DOWNLOADED_SUCCESS_TITLE", "WALLPAPERS_DOWNLOADED_SUCCESS_BODY", "ui/store_wallpapers"),
        Type.FreeRingsNotAvailable => new("FREE_RINGS_NOT_AVAILABLE_TITLE", "FREE_RINGS_NOT_AVAILABLE_BODY", "ui/store_free_rings"),
        Type.ReviveConversion => new("DIALOG_REVIVE_CONVERT_TITLE", "DIALOG_REVIVE_CONVERT_BODY", "ui/star_ring"),
        Type.NewGameUpdate => new("DIALOG_NEWGAMEUPDATE_TITLE", "DIALOG_NEWGAMEUPDATE_BODY", "ui/download"),
        Type.FBConnectivity => new("DIALOG_FB_NO_CONNECTION_TITLE", "DIALOG_FB_NO_CONNECTION_BODY", "ui/no_internet"),
        Type.FBPostPermission => new("DIALOG_FB_NO_POST_PERMISSION_TITLE", "DIALOG_FB_NO_POST_PERMISSION_BODY", "ui/social_post"),
        Type.CharacterDownloadFailed => new("WALLPAPERS_DOWNLOADED_FAIL_TITLE", "ASSET_CHARACTER_DOWNLOAD_ERROR", "ui/warning"),
        Type.LoggedOutOfGooglePlay => new("OPTIONS_GOOGLE_PLAY_TITLE", "OPTIONS_GOOGLE_PLAY_CONFIRMATION_LOGOUT", "ui/achievements"),
        Type.InternetConnectivity => new("DIALOG_FB_NO_CONNECTION_TITLE", "NO_INTERNET_CONNECTION", "ui/no_internet"),
        Type.AgeChanged => new("", "AGE_CHANGED_TEXT", "ui/age"),
        Type.ParentalGateFail => new("PARENTAL_GATE_DIALOG_FAILURE_TITLE", "PARENTAL_GATE_DIALOG_FAILURE_BODY", "ui/lock"),
        Type.SaveReadFailed => new("SAVE_READ_FAILED_TITLE", "SAVE_READ_FAILED_BODY", "ui/warning"),
        Type.SaveWriteFailed => new("SAVE_WRITE_FAILED_TITLE", "SAVE_WRITE_FAILED_BODY", "ui/warning"),
        Type.DelayedPurchase => new("PURCHASE_DELAYED", "PURCHASE_DELAYED_INFO", "ui/clock"),
        Type.UnconfirmedPurchase => new("PURCHASE_UNCONFIRMED", "PURCHASE_UNCONFIRMED_INFO", "ui/clock"),
        Type.UnsavedPurchase => new("PURCHASE_FAILED", "SAVE_WRITE_FAILED_BODY", "ui/warning"),
        _ => throw new ArgumentOutOfRangeException(nameof(dialogType)),
    };

    /// <summary>
    /// The first two are keys for translated text and not the text itself; Picture is a path such
    /// as "ui/warning". GetContent makes a new object at each call, but records compare by value,
    /// so two answers for the same kind are equal.
    /// </summary>
    public sealed record Content(string m_titleLoc, string m_infoLoc, string Picture);
}
