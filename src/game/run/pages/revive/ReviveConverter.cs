namespace Farlane.Game;

/// <summary>Retires the old revive tokens: those in stock become star rings, and nothing sells or gives new ones.</summary>
public sealed class ReviveConverter : Component
{
    const string Replacement = " (Revive Replacement)";

    static readonly string[] s_challengeRewards = ["DailyC Day2", "DailyC Day5 Reward2"];
    static readonly string[] s_tokenPacks = ["Respawn", "Respawn Multiple", "Respawn Multiple 25", "Respawn Multiple 40"];

    State m_state;

    [Flags]
    public enum State
    {
        ABReady = 1,
        StoreReady = 2,
        WOFReady = 4,
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterests(this, "ABTestingReady", "OnStoreInitialised", "OnWOFInitialised", "MainMenuActive");
    }

    void Event_ABTestingReady()
    {
        m_state |= State.ABReady;
        foreach (string reward in s_challengeRewards)
            DCRewards.ReplaceReward(reward, reward + Replacement);
        ReplaceWheelPrize();
        HideTokenPacks();
    }

    void Event_OnStoreInitialised()
    {
        m_state |= State.StoreReady;
        HideTokenPacks();
    }

    void Event_OnWOFInitialised()
    {
        m_state |= State.WOFReady;
        ReplaceWheelPrize();
    }

    void Event_MainMenuActive()
    {
        int tokens = PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Respawn, Carousel.FrontCharacter);
        if (tokens <= 0 || !m_state.HasFlag(State.ABReady))
            return;
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Respawn, Carousel.FrontCharacter, -tokens, false);
        EventDispatch.GenerateEvent("OnStarRingsAwarded", new GameAnalytics.VKRAnalyticsParam(tokens, GameAnalytics.RingsRecievedReason.ReviveConversion, ""));
        DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.ReviveConversion);
    }

    void ReplaceWheelPrize()
    {
        if (m_state.HasFlag(State.WOFReady))
            WheelOfFortuneRewards.ReplaceReward("WOF Reward1", "WOF Reward1" + Replacement);
    }

    void HideTokenPacks()
    {
        if (!m_state.HasFlag(State.ABReady | State.StoreReady))
            return;
        foreach (string pack in s_tokenPacks)
            StoreUtils.HideStoreEntry(pack, true);
    }
}
