namespace Farlane.Game;

// Stands in: of all the catalogue there are only the couriers and the revive.
public sealed partial class StoreContent
{
    static readonly string[] s_courierSections = ["couriers", "couriers of old", "prizes on sale"];

    static Dictionary<string, StoreEntry>? s_stock;

    public enum Identifiers
    {
        Name,
    }

    public enum PaymentMethod
    {
        Rings,
        StarRings,
        Money,
        Web,
        Free,
        External,
        Mixed,
        EventLinked,
    }

    public static string FormatIdentifier(string identifier) => identifier.ToLowerInvariant().Replace(' ', '_');

    public static StoreEntry? GetStoreEntry(string identifier, Identifiers idType) => (s_stock ??= ReadStock()).GetValueOrDefault(FormatIdentifier(identifier));

    public static StoreEntry? GetStoreEntryForCharacter(Characters.Type character)
        => StoreInitialised ? GetStoreEntry(CharacterContentManager.GetStoreID(character), Identifiers.Name) : null;

    static Dictionary<string, StoreEntry> ReadStock()
    {
        Table store = Table.Read("store");
        TableRecord revive = store["events"].Rows.Single(row => row.Get<string>("identifier") == "VKRRevive");
        return s_courierSections.SelectMany(section => store[section].Rows).Append(revive).Select(ReadEntry).ToDictionary(entry => entry.m_identifier);
    }

    static StoreEntry ReadEntry(TableRecord row) => new()
    {
        m_identifier = FormatIdentifier(row.Get<string>("identifier")),
        m_type = row.Get<EntryType>("type"),
        m_payment = row.Get<PaymentMethod>("payment"),
        m_state = row.Has("state") ? row.GetList<StoreEntry.State>("state").Aggregate((all, one) => all | one) : 0,
        m_character = row.Has("character") ? row.Get<Characters.Type>("character") : Characters.Type.NoCharacter,
        m_description = row.Has("description") ? row.Get<string>("description").ToUpperInvariant() : "",
        m_cost = { m_baseCost = row.GetList<int>("cost"), m_playerCost = row.GetList<int>("cost") },
    };

    public sealed class StoreEntry
    {
        public string m_identifier = "";
        public EntryType m_type;
        public PaymentMethod m_payment;
        public State m_state;
        public Characters.Type m_character;

        /// <summary>An id in the language tables.</summary>
        public string m_description = "";
        public string m_title = "";
        public Cost m_cost = new();
        public PowerUps.Type m_powerUpType;
        public int m_powerUpCount;
        public string[] m_wallpaperResources = [];
        public (int m_baseRings, int m_baseStars, int m_playerRings, int m_playerStars) m_awards;
        public (string m_playerCurrencyCode, string m_playerNumericalPrice) m_osStore;

        [Flags]
        public enum State
        {
            Hidden = 1,
            OneShot = 2,
        }

        public bool IsHidden => m_state.HasFlag(State.Hidden);
        public bool IsOneShot => m_state.HasFlag(State.OneShot);

        /// <summary>For each level of an upgrade; everything else has one.</summary>
        public sealed class Cost
        {
            public int[] m_baseCost = [];
            public int[] m_playerCost = [];
        }
    }
}
