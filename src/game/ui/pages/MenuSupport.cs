namespace Farlane.Game;

/// <summary>How to play, the legal pages, the age, and the first run once more.</summary>
public sealed class MenuSupport : MenuRoot
{
    // A build for a region that names no such page has nothing to open.
    public static bool HasPrivacyPolicy => Links.Exists && CanOpen(Links.PrivacyPolicyLink);
    public static bool HasTermsOfService => Links.Exists && CanOpen(Links.TermsOfServiceLink);
    public static bool HasSupport => Platform.HasServices;
    public static bool HasUnreadMessages => HelpshiftManager.Instance is { Exists: true, unreadMessengerCount: > 0 };

    static LinkSupportInstance Links => LinkSupportInstance.Instance;

    public static void OpenPrivacyPolicy() => BehindGate(_ => ZVWebView.OpenWebWindow(Links.PrivacyPolicyLink));

    public static void OpenTermsOfService() => BehindGate(_ => ZVWebView.OpenWebWindow(Links.TermsOfServiceLink));

    public void Trigger_PrivacySelected() => OpenPrivacyPolicy();

    public void Trigger_TermsOfServiceSelected() => OpenTermsOfService();

    public void Trigger_Questions() => BehindGate(_ => HelpshiftManager.Instance.onCustomDataClick());

    public void Trigger_TechnicalSupport() => BehindGate(SupportNuvari);

    public void SupportNuvari(bool hasPassed) => MarketSupport.Instance.OpenSupportPage();

    public void Trigger_SetPlayerAge() => AgeGateController.Instance.ShowAgeGateDialogNow();

    public void Trigger_ResetTutorial() => MenuTriggers.Instance.Trigger_StartTutorial();

    /// <summary>The local services' own pages are plain http, and without them no browser could find those.</summary>
    static bool CanOpen(string link) => link.StartsWith("https://", StringComparison.Ordinal) || link != "" && Platform.HasServices;

    static void BehindGate(Action<bool> open)
        => ParentalGateController.Instance.CheckRequestSetAge(open, showFromOptionsMenu: true, allPlatform: false);
}
