namespace Farlane.Game;

/// <summary>Writes how long the active promotion still runs, anew only when the minute has changed.</summary>
sealed class PromoCountdown(string formatId)
{
    long m_minutes = -1;

    /// <summary>For a view that comes back: the language may have changed.</summary>
    public void Reset() => m_minutes = -1;

    public void WriteTo(Text label)
    {
        TimeSpan left = StorePromoManager.Instance.GetActiveTimeLeft();
        if ((long)left.TotalMinutes == m_minutes)
            return;
        m_minutes = (long)left.TotalMinutes;
        label.Content = QVLanguage.Strings.Format(formatId, left.Days, left.Hours, left.Minutes);
    }
}
