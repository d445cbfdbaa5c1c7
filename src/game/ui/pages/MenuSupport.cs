namespace Farlane.Game;

/// <summary>How to play, the legal pages, the age, and the first run once more.</summary>
public sealed class MenuSupport : MenuRoot
{
    public static void OpenPrivacyPolicy() => OpenBehindGate(LinkSupportInstance.PrivacyPolicyLink);

    public static void OpenTermsOfService() => OpenBehindGate(LinkSupportInstance.TermsOfServiceLink);

    public void Trigger_PrivacySelected() => OpenPrivacyPolicy();

    public void Trigger_TermsOfServiceSelected() => OpenTermsOfService();

    public void Trigger_SetPlayerAge() => AgeGateController.Instance.ShowAgeGateDialogNow();

    public void Trigger_ResetTutorial()
    {
        Boosters.ClearActiveBoosters();
        TutorialSystem.autoskip = false;
        TutorialSystem.Enable();
        GameState.RequestReset(GameState.Mode.Menu);
        Carousel.FrontCharacter = Characters.Type.Kestro;
    }

    static void OpenBehindGate(string? address)
        => ParentalGateController.CheckRequestSetAge(_ => ZVWebView.OpenWebWindow(address ?? ""), showFromOptionsMenu: true, allPlatform: false);
}
