/*
 * Words a reward according to its reason, its entry and the dialog type. SetContent does all the
 * filling and remembers the type, which Trigger_Cancel needs later to decide whether a dismissal
 * is reported. The offer to double by video is settled once, while filling, and a press on it goes
 * through the parental gate.
 */
using static Farlane.Game.DialogContent_PlayerReward;
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Tells what the player has just been given, and why.</summary>
public sealed class Dialog_PlayerReward : DialogRoot
{
    [Authored] Text m_title = null!;
    [Authored] Text m_reason = null!;
    [Authored] Text m_reward = null!;
    [Authored] Image m_picture = null!;
    [Authored] Text m_takeLabel = null!;
    [Authored] SceneObject m_doubleButton = null!;

    DialogType m_dialogType;

    public void SetContent(Reason reason, StoreEntry entry, int quantity, DialogType dialogType)
    {
        Content content = GetContent(reason);
        bool isDoubled = dialogType == DialogType.DoubleRewardConfirmation;
        bool mayDouble = dialogType == DialogType.DoubleReward && CanBeDoubled(entry);
        m_dialogType = dialogType;
        m_title.Id = content.m_titleLoc;
        // DoubleReward only asks for an offer to double. Where the entry or the moment does not
        // allow it, the text falls back to the plain daily reason and the button stays hidden.
        m_reason.Id = dialogType switch
        {
            DialogType.SimpleReward => content.m_infoLoc,
            DialogType.DoubleRewardConfirmation => "DAILY_REWARD_INFO_CONFIRMATION",
            _ => mayDouble ? "DAILY_REWARD_INFO_DOUBLEIT" : "REWARD_REASON_DAILYREWARD",
        };
        m_reason.Object.Active = m_reason.Id != "";
        // The caller passes the single quantity even for the confirmation: 3 is described as 6
        // there, and as 3 otherwise.
        m_reward.Content = Describe(entry, isDoubled ? 2 * quantity : quantity);
        m_takeLabel.Id = dialogType == DialogType.DoubleReward ? "BUTTON_TAKE" : content.m_buttonLoc ?? "BUTTON_TAKE";
        m_doubleButton.Active = mayDouble;
        UpdateDialogImage(entry);
    }

    public void UpdateDialogImage(StoreEntry entry) => m_picture.Sprite = entry.LoadSprite();

    public void Trigger_PressWatchAdButtonPub()
    {
        ParentalGateController.Instance.CheckRequestDailyDoubleReward(FormatIdentifier(DoublingVideo));
        Dismiss();
    }

    public void Trigger_Cancel()
    {
        // Only reports the dismissal and closes nothing itself. With NextRewardIndex at 4, the
        // report carries 3.
        if (m_dialogType != DialogType.SimpleReward)
            GameAnalytics.Instance.NewPromoDialogActionDaily("PromoDismissed", $"DailyLoginVideoPromo - {DailyRewards.NextRewardIndex - 1}");
    }

    public override void OnBack() => Trigger_Cancel();

    /// <summary>
    /// Couriers and power-ups are ruled out by type; anything else also needs an earlier daily
    /// reward and a video that is available now.
    /// </summary>
    static bool CanBeDoubled(StoreEntry entry)
        => entry.m_type is not (EntryType.Character or EntryType.PowerUp) && !DailyRewards.IsFirstTime() && StoreUtils.IsVideoAdAvailable();

    static string Describe(StoreEntry entry, int quantity)
    {
        string name = StoreTexts.Title(entry);
        // Two of an entry that holds 3 power-ups make 6, and only a total of 1 takes the singular
        // sentence. The prize sentence is given the quantity without this factor.
        int count = quantity * entry.m_powerUpCount;
        return entry.m_type switch
        {
            EntryType.PowerUp when count == 1 => Format("REWARD_SINGLE_POWERUP_NEW", name),
            EntryType.PowerUp => Format("REWARD_MULTIPLE_POWERUP_NEW", count, name),
            EntryType.Upgrade => Format(entry.Has(StoreEntry.State.RewardedAd) ? "REWARD_UPGRADE_REWARDED_VIDEO" : "REWARD_UPGRADE", name),
            EntryType.Currency or EntryType.Character or EntryType.Wallpaper => PrizeSentence.GetRewardString(new Prize(entry, quantity)),
            _ => name,
        };
    }

    static string Format(string id, params ReadOnlySpan<object?> values) => QVLanguage.Strings.Format(id, values);
}
