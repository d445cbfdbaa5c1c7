namespace Farlane.Game;

/// <summary>Asks for a rating in the app store. When it does so is up to its trigger.</summary>
public sealed class Dialog_RateMe : DialogRoot
{
    public static bool Display()
    {
        DialogStack.ShowDialog("Rate Me Dialog");
        return true;
    }

    public void YesRateMe() => ParentalGateController.Instance.CheckRequestSetAge(triggerRateMe, showFromOptionsMenu: true, allPlatform: false);

    public void triggerRateMe(bool isBool) => DialogContent_RateMe.Instance.Trigger_Yes();

    public void RemindRateMe() => DialogContent_RateMe.Instance.Trigger_Remind();

    public void NoThanksRateMe() => DialogContent_RateMe.Instance.Trigger_NoThanks();

    public override void OnBack() => RemindRateMe();
}
