namespace Farlane.Game;

/// <summary>Whether the clock may move the player to a new day. The daily challenge owns one, to hear when it begins to.</summary>
public sealed class DCTimeValidation
{
    /// <summary>No true clock shows an earlier time.</summary>
    static readonly DateTime s_release = new(2026, 1, 1);

    DateTime m_previousCheckTime = DCTime.GetCurrentTime();
    bool m_trustedPreviousCheckTime;

    /// <summary>
    /// The clock is the server's only while the connection lives. A server on this machine has the machine's, which an empty battery sets
    /// back by years: dates that were right would then seem to lie ahead.
    /// </summary>
    public static bool TrustedTime => API.Instance is { IsConnect: true, IsTimeInDoubt: false } && DCTime.GetCurrentTime() >= s_release;

    /// <param name="save">Has no effect: the owner saves.</param>
    public void EnforceValidTime(bool save)
    {
        if (TrustedTime && !m_trustedPreviousCheckTime)
            DCs.EnforceDCActualDate();
        m_previousCheckTime = DCTime.GetCurrentTime();
        m_trustedPreviousCheckTime = TrustedTime;
    }

    public void Save()
    {
        DCTimeValidationSave record = PropertyStore.characterSave.dcTimeValidation ??= new();
        record.previousCheckTime = SavedDate.Write(m_previousCheckTime);
        record.trustedPreviousCheckTime = m_trustedPreviousCheckTime;
    }

    public void Load(ActiveProperties activeProperties)
    {
        DCTimeValidationSave? record = PropertyStore.characterSave.dcTimeValidation;
        DateTime? saved = SavedDate.Read(record?.previousCheckTime);
        m_previousCheckTime = saved ?? DCTime.GetCurrentTime().AddYears(-1).Date;
        m_trustedPreviousCheckTime = saved is null ? TrustedTime : record!.trustedPreviousCheckTime;
    }
}
