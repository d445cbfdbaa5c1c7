using System.Globalization;

namespace Farlane.Game;

/// <summary>Whether the clock may move the player to a new day. The daily challenge owns one, to hear when it begins to.</summary>
public sealed class DCTimeValidation
{
    const string TimeFormat = "M/d/yyyy h:mm:ss tt";

    DateTime m_previousCheckTime = DCTime.GetCurrentTime();
    bool m_trustedPreviousCheckTime;

    /// <summary>The clock is the server's only while the connection lives.</summary>
    public static bool TrustedTime => API.Instance is { IsConnect: true };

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
        record.previousCheckTime = m_previousCheckTime.ToString(TimeFormat, CultureInfo.InvariantCulture);
        record.trustedPreviousCheckTime = m_trustedPreviousCheckTime;
    }

    public void Load(ActiveProperties activeProperties)
    {
        DCTimeValidationSave? record = PropertyStore.characterSave.dcTimeValidation;
        if (DateTime.TryParse(record?.previousCheckTime, CultureInfo.InvariantCulture, out m_previousCheckTime))
        {
            m_trustedPreviousCheckTime = record.trustedPreviousCheckTime;
            return;
        }
        m_previousCheckTime = DCTime.GetCurrentTime().AddYears(-1).Date;
        m_trustedPreviousCheckTime = TrustedTime;
    }
}
