namespace Farlane.Game;

/// <summary>How to play, the legal pages, the age, and the first run once more.</summary>
public sealed class MenuSupport : MenuRoot
{
    // A build for a region that names no such page has nothing to open.
    public static bool HasPrivacyPolicy => !string.IsNullOrEmpty(Links?.PrivacyPolicyLink);
    public static bool HasTermsOfService => !string.IsNullOrEmpty(Links?.TermsOfServiceLink);

    static LinkSupportConfig? Links => BuildRegionConfig.Current.LinkSupport;

    public static void OpenPrivacyPolicy() => OpenBehindGate(Links?.PrivacyPolicyLink);

    public static void OpenTermsOfService() => OpenBehindGate(Links?.TermsOfServiceLink);

    public void Trigger_PrivacySelected() => OpenPrivacyPolicy();

    public void Trigger_TermsOfServiceSelected() => OpenTermsOfService();

    /// <summary>There is no technical support behind the gate yet, so no button leads here.</summary>
    public void Trigger_TechnicalSupport()
        => ParentalGateController.Instance.CheckRequestSetAge(SupportNuvari, showFromOptionsMenu: true, allPlatform: false);

    public void SupportNuvari(bool hasPassed)
    {
    }

    public void Trigger_SetPlayerAge() => AgeGateController.Instance.ShowAgeGateDialogNow();

    public void Trigger_ResetTutorial()
    {
        Boosters.ClearActiveBoosters();
        TutorialSystem.autoskip = false;
        TutorialSystem.instance()?.Enable();
        GameState.RequestReset(GameState.Mode.Menu);
        Carousel.FrontCharacter = Characters.Type.Kestro;
    }

    static void OpenBehindGate(string? address)
        => ParentalGateController.Instance.CheckRequestSetAge(_ => ZVWebView.OpenWebWindow(address ?? ""), showFromOptionsMenu: true, allPlatform: false);
}
