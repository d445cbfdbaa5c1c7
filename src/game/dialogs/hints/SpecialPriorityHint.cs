namespace Farlane.Game;

/// <summary>A hint that goes before all others when it is due: from some run on, every so many hints, so many times in all.</summary>
public sealed class SpecialPriorityHint(TableRecord row)
{
    const string ServerRoot = "special_bundle_hints";

    /// <summary>Null for a hint that the server cannot change.</summary>
    readonly string? m_serverHintID = row.Has("serverHintID") ? row.Get<string>("serverHintID") : null;

    int m_appearRunCount = row.Get<int>("appearRunCount");
    int m_displayFrequency = row.Get<int>("displayFrequency");
    int m_displayTotal = row.Get<int>("displayTotal");
    bool m_displayForever;
    bool m_finished;

    /// <summary>Requests left until it is due again.</summary>
    int m_cooldown;

    public DialogContent_Hints.Hint MyHint { get; } = new(row, isSpecial: true);

    public string PropertyName => $"SPEC_HINT_{MyHint.m_description.ToUpperInvariant()}_COUNT";

    int TimesDisplayed => PropertyStore.ActiveProperties.GetInt(PropertyName);

    public static bool CheckStoreItemsAreValid(DialogContent_Hints.Hint myHint)
        => Enumerable.Range(0, myHint.m_storeEntry.Length)
            .Select(myHint.EntryAt)
            .All(entry => entry is { IsHidden: false }
                && StoreContent.IsItemAvailableToBuy(entry)
                && StorePromoManager.Instance.Sells(entry)
                && (entry.m_payment == StoreContent.PaymentMethod.Money || StoreUtils.IsAffordable(entry, entry.m_character)));

    /// <summary>Each call counts as one request.</summary>
    public bool ConsiderShowingNow(int playerRunCount)
    {
        if (m_finished || !Internet.ConnectionAvailable() || !CheckStoreItemsAreValid(MyHint))
            return false;
        if (TimesDisplayed == 0)
            return playerRunCount >= m_appearRunCount;
        m_finished = !m_displayForever && TimesDisplayed >= m_displayTotal;
        return !m_finished && --m_cooldown < 1;
    }

    public void HintWasShown()
    {
        PropertyStore.Store(PropertyName, TimesDisplayed + 1);
        m_cooldown = m_displayFrequency;
    }

    public void PullDisplayParamsFromServer()
    {
        if (m_serverHintID is null)
            return;
        m_appearRunCount = ServerValues.GetInt(ServerRoot, $"{m_serverHintID}_hint_display_on_run", m_appearRunCount);
        m_displayFrequency = ServerValues.GetInt(ServerRoot, $"{m_serverHintID}_hint_display_frequency", m_displayFrequency);
        m_displayForever = ServerValues.GetBool(ServerRoot, $"{m_serverHintID}_hint_display_forever", m_displayForever);
        m_displayTotal = ServerValues.GetInt(ServerRoot, $"{m_serverHintID}_hint_display_total", m_displayTotal);
    }
}
