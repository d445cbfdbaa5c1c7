namespace Farlane.Game;

// Stands in: of all the catalogue there is only the revive, at one star ring.
public sealed partial class StoreContent
{
    static readonly StoreEntry s_revive = new() { m_identifier = "vkrrevive", m_cost = { m_baseCost = [1], m_playerCost = [1] } };

    public enum Identifiers
    {
        Name,
    }

    public static StoreEntry? GetStoreEntry(string identifier, Identifiers idType)
        => identifier.Equals(s_revive.m_identifier, StringComparison.OrdinalIgnoreCase) ? s_revive : null;

    public sealed class StoreEntry
    {
        public string m_identifier = "";
        public Cost m_cost = new();

        /// <summary>For each level of an upgrade; everything else has one.</summary>
        public sealed class Cost
        {
            public int[] m_baseCost = [];
            public int[] m_playerCost = [];
        }
    }
}
