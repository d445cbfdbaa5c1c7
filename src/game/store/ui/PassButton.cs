namespace Farlane.Game;

/// <summary>
/// Opens the Star pass. It is there while the pass is held or has a price, with a badge when the day's reward waits, and away while a
/// payment runs.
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
        SubScriptionButton.Active = (pass.IsHeld || pass.HasPrice) && !StorePurchases.IsPaying;
        m_badge.Active = pass.IsRewardDue;
    }
}
