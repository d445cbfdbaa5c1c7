namespace Farlane.Game;

/// <summary>Stands in: the count-up of banked rings, for whose end a spring's flight waits.</summary>
public sealed class HudContent_RingBanking : Component
{
    protected override void Wake() => EventDispatch.RegisterInterest("OnRingsBanking", this);

    void Event_OnRingsBanking() => Tween.Start(Object, 1.5f, _ => { }, whenDone: () => EventDispatch.GenerateEvent("OnBankingFinished"));
}
