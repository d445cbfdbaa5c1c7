namespace Farlane.Game;

/// <summary>For developers: walks the reward dialog through every kind of prize, and then through every reason. It grants nothing.</summary>
public sealed class MenuRewardsDialogsPanel : Component
{
    static readonly int[] m_starQuantity = [1, 2, 14];
    static readonly int[] m_ringQuantity = [1000, 6000, 3000000];
    static readonly int[] m_powerUpQuanity = [1, 4, 10];

    public void BeginCycle()
    {
        StopRoutines();
        StartRoutine(CycleRewards());
    }

    public static bool ValidateStoreEntry(StoreContent.StoreEntry entry)
        => entry.m_type is not (StoreContent.EntryType.Meta or StoreContent.EntryType.Event)
            && (entry.m_type != StoreContent.EntryType.PowerUp || entry.m_powerUpCount == 1)
            && entry.m_identifier != StoreContent.FormatIdentifier("DoubleRings")
            && entry.m_payment is not (StoreContent.PaymentMethod.Web or StoreContent.PaymentMethod.Free or StoreContent.PaymentMethod.External);

    static int[] SampleQuantities(StoreContent.StoreEntry entry) => entry switch
    {
        { m_type: StoreContent.EntryType.PowerUp } => m_powerUpQuanity,
        { m_type: StoreContent.EntryType.Currency, m_awards: { m_playerRings: 1, m_playerStars: 0 } } => m_ringQuantity,
        { m_type: StoreContent.EntryType.Currency, m_awards: { m_playerRings: 0, m_playerStars: < 2 } } => m_starQuantity,
        _ => [1],
    };

    static IEnumerator CycleRewards()
    {
        StoreContent.StoreEntry[] entries = [.. StoreContent.StockList.Where(ValidateStoreEntry)];
        foreach (DialogContent_PlayerReward.Reason reason in Enum.GetValues<DialogContent_PlayerReward.Reason>())
            foreach (StoreContent.StoreEntry entry in reason == DialogContent_PlayerReward.Reason.None ? entries : entries.TakeLast(1))
                foreach (int quantity in SampleQuantities(entry))
                {
                    yield return Wait.Until(() => !DialogStack.IsDialogShown);
                    DialogContent_PlayerReward.Display(reason, entry, quantity, DialogContent_PlayerReward.DialogType.SimpleReward);
                }
    }
}
