namespace Farlane.Game;

public sealed partial class DialogContent_Hints
{
    /// <summary>The list that a hint belongs to.</summary>
    public enum Reason
    {
        General,
        Featured,
        FeaturedIfLowRings,
        FeaturedIfLowScore,
        Important,
        SpecialBundle,
    }

    [Flags]
    public enum ReasonsToShow
    {
        LowUseOfRevives = 1,
        LowLevelOfMagnet = 2,
        LowLevelOfHeadStart = 4,
        LowLevelOfDashLength = 8,
        LowLevelOfX2Upgrade = 16,
        LowLevelOfShield = 32,
        NOTUSED = 64,
        LowLevelOfAnyPowerup = 128,
        DailyChallengeIncomplete = 256,
        GlobalChallengeIncomplete = 512,
    }

    [Flags]
    public enum ReasonsToHide
    {
        AllMissionsComplete = 1,
        ReviveUsedLastRun = 2,
        DoubleRingsOwned = 4,
        MaxedOutMagnet = 8,
        MaxedOutHeadStart = 16,
        MaxedOutDashLength = 32,
        MaxedOutX2Multiplier = 64,
        MaxedOutShield = 128,
        NOTUSED = 256,
        MaxedOutAllHintablePowerUps = 512,
        BrannocOwned = 1024,
        TamselOwned = 2048,
        GorvathOwned = 4096,
        KovrinOwned = 8192,
        NoActiveGlobalChallenge = 16384,
        UsedUpFreeSpin = 32768,
        UsedBoostersLastRun = 65536,
        PlatformHasNoVideoAds = 131072,
    }

    /// <summary>A row of the table. It may offer something from the store, or a button that calls on <see cref="MenuTriggers"/>.</summary>
    public sealed class Hint(TableRecord row, bool isSpecial)
    {
        /// <summary>The id of its text, and its name.</summary>
        public readonly string m_description = row.Get<string>("description");
        public readonly Sprite m_image = LoadImage(row.Get<string>("image"));
        public readonly bool m_enabled = !row.Has("enabled") || row.Get<bool>("enabled");
        public readonly bool m_isSpecialBundleOfferHint = isSpecial;

        public readonly Reason m_reason = isSpecial ? Reason.SpecialBundle : row.Get<Reason>("reason");
        public readonly ReasonsToShow[] m_reasonsToShow = ListOf<ReasonsToShow>(row, "reasonsToShow");
        public readonly ReasonsToHide[] m_reasonsToHide = ListOf<ReasonsToHide>(row, "reasonsToHide");

        /// <summary>Names in the store, of which one is offered.</summary>
        public readonly string[] m_storeEntry = ListOf<string>(row, "storeEntry");

        public readonly string m_triggerFuctionName = TextOf(row, "triggerFuctionName");
        public readonly string m_triggerFuction_TitleLocID = TextOf(row, "title");
        public readonly string m_triggerFuction_ButtonLocID = TextOf(row, "button");

        public bool UsesStore => m_storeEntry.Length > 0;
        public bool CallsFunction => m_triggerFuctionName != "";

        /// <summary>The places in <see cref="m_storeEntry"/> whose names the store knows.</summary>
        public IEnumerable<int> StoreSlots => Enumerable.Range(0, m_storeEntry.Length).Where(slot => EntryAt(slot) is not null);

        /// <summary>Null for a slot that is empty or unknown to the store, and until the store is up.</summary>
        public StoreContent.StoreEntry? EntryAt(int slot)
        {
            if (!StoreContent.StoreInitialised || m_storeEntry.ElementAtOrDefault(slot) is not { } name)
                return null;

            // Every courier has upgrades of their own, named after them.
            return StoreContent.GetStoreEntry($"{Carousel.FrontCharacter} {name}") ?? StoreContent.GetStoreEntry(name);
        }

        static Sprite LoadImage(string name) => Assets.Load<Sprite>(name.Contains('/') ? name : $"ui/{name}");

        static T[] ListOf<T>(TableRecord row, string column) => row.Has(column) ? row.GetList<T>(column) : [];

        static string TextOf(TableRecord row, string column) => row.Has(column) ? row.Get<string>(column) : "";
    }
}
