namespace Farlane.Game;

/// <summary>The prize of a spin, from the moment the spin is charged until it is paid. A spin that never stopped is paid in the main menu.</summary>
public sealed class WheelWinnings : MonoSingleton<WheelWinnings>
{
    internal const string LastSpinProperty = "WheelOfFortuneLastSpinDate";
    internal const string OwedProperty = "WheelOfFortuneOwedPrize";

    [Authored] AudioClip? m_normalRewardSound;
    [Authored] AudioClip? m_jackpotRewardSound;

    /// <summary>Call it within the save that charges the spin.</summary>
    public static void Owe(Prize prize, WheelofFortuneAnalytics.PrizeType type, string source)
        => PropertyStore.Store(OwedProperty, $"{prize.Entry.m_identifier},{prize.Grants},{type},{source}");

    /// <summary>Does nothing when nothing is owed.</summary>
    public static void Pay()
    {
        if (PropertyStore.ActiveProperties.GetString(OwedProperty)?.Split(',') is not [var name, var grantsText, var typeText, var source]
            || StoreContent.GetStoreEntry(name, StoreContent.Identifiers.Name) is not { } entry
            || !int.TryParse(grantsText, out int grants)
            || !Enum.TryParse(typeText, out WheelofFortuneAnalytics.PrizeType type))
        {
            return;
        }

        var prize = new Prize(entry, grants);
        PropertyStore.SaveAfter(() =>
        {
            PropertyStore.Store(OwedProperty, "");
            PropertyStore.Store(LastSpinProperty, Utilities.ToUnixTime(DCTime.GetTimeRegionNow().Date));
            prize.GrantQuietly(DialogContent_PlayerReward.Reason.WatchVideo, source);
            WheelofFortuneAnalytics.Instance.PrizeWon(entry, type);
        });
        GameAnalytics.Instance.EventnewWheelSpin(entry, grants, $"{WheelOfFortuneDisplay.SpinCost}");
        GameAnalytics.Instance.AchievementUnlocked("spin", entry.m_identifier);
        Instance.Announce(prize, isJackpot: type != WheelofFortuneAnalytics.PrizeType.Normal);
    }

    protected override void Start() => EventDispatch.RegisterInterests(this, "MainMenuActive");

    void Announce(Prize prize, bool isJackpot)
    {
        Audio.PlayClip(isJackpot ? m_jackpotRewardSound : m_normalRewardSound, false);
        if (isJackpot)
            Dialog_WOFJackpot.Display(prize.Entry, prize.Grants);
        else
            Dialog_WOFReward.Display(prize.Entry, prize.Grants);
    }

    void Event_MainMenuActive()
    {
        if (!string.IsNullOrEmpty(PropertyStore.ActiveProperties.GetString(OwedProperty)))
            DialogQueue.Add(Pay);
    }
}
