namespace Farlane.Game;

/// <summary>
/// Opens the Star pass. It is there while the pass is held or can be bought, with a badge when the day's reward waits, and away while a
/// payment runs. To a player without the pass the menu offers one thing at a time: a promotion goes first.
/// </summary>
public sealed class PassButton : Component
{
    [Authored] SceneObject SubScriptionButton = null!;
    [Authored] SceneObject m_badge = null!;

    public void Trigger_Open() => DailySubscription.Instance.ShowDialog();

    protected override void OnEnabled() => Step();

    protected override void Step()
    {
        DailySubscription pass = DailySubscription.Instance;
        bool isNext = pass.IsHeld || (pass.IsOffered && StorePromoManager.Instance.GetActivePromotion() is null);
        SubScriptionButton.Active = isNext && !StorePurchases.IsPurchaseInProgress();
        m_badge.Active = pass.IsRewardDue;
    }
}
