/*
 * Passes offer wall calls on to the platform's SDK; Initialise reports success only if there is
 * one, and the load, ready and show calls require it.
 */
namespace Farlane.Game;

/// <summary>Serves the offer wall.</summary>
public sealed class JXAdProviderIronsource : JXAdProvider
{
    static IOfferWall? Sdk => Loop.Doors.Platform.Sdk<IOfferWall>();

    public override void Initialise(string? userID, Dictionary<string, string> config)
    {
        if (IsInitialised())
            OnInitSuccess(JXAds.AdType.Offerwall);
    }

    public override bool IsInitialised() => Sdk is not null;

    public override void LoadOfferwall() => Sdk!.Load(() => EventDispatch.GenerateEvent("OnOfferwallReady"));

    public override bool IsOfferwallAvailable() => Sdk!.IsReady;

    public override void ShowOfferwall()
    {
        // Raised first, so that it precedes a reward or closing reported during Show.
        OnOfferwallDisplayed();
        Sdk!.Show(OnOfferwallReceivedReward, OnOfferwallClosed);
    }
}
