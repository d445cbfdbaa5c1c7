namespace Farlane.Game;

/// <summary>Stands in: one live event, as far as the road asks about it.</summary>
public sealed class FestiveEvent
{
    public string m_sEventName = "";
    public string m_sEventUniqueID = "";
    public DateTime m_dEndDate;
    public DateTime m_firstAttempt;
    public StoreContent.StoreEntry? m_lastRewardGranted;
    public int m_iCollectibleAmountRequired;
    public int m_iCollectable_MinSpawnSpacing;
    public int m_iCollectable_MaxSpawnSpacing;
    public bool m_allowBossEncounterDuringRun;

    public bool IsTicketEvent { get; set; }
    public bool WillGrantAlternativeReward => false;
}
