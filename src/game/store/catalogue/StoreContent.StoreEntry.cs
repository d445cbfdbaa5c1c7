namespace Farlane.Game;

public sealed partial class StoreContent
{
    /// <summary>One thing that can be bought, won or given. There is one object for each, shared by everybody.</summary>
    public sealed class StoreEntry
    {
        public string m_identifier = "";
        public EntryType m_type = EntryType.PowerUp;
        public Group m_group = Group.None;
        public State m_state;
        public SupportedPlatforms m_supportedPlatforms;

        /// <summary>The store's pages leave the entry out for players too young for this.</summary>
        public AgeRestriction.RestrictedFeature m_ageGateFeature;

        // Ids in the language tables, or empty.
        public string m_title = "";
        public string m_title_alternative = "";
        public string m_description = "";
        public string m_buttonText = "";
        public string m_purchasedString = "";
        public string m_offerSellText = "";

        public string m_image = "";

        /// <summary>Free while a one-shot is owned; <see cref="m_paymentBack"/> holds the method for everybody else.</summary>
        public PaymentMethod m_payment;
        public PaymentMethod m_paymentBack;

        /// <summary>What the base cost is counted in. A sale may ask for another currency.</summary>
        public PaymentMethod m_basePayment;
        public Cost m_cost = new();
        public OSStore m_osStore = new();
        public ObjectMonitor.PlugIns m_externalPlugIn = ObjectMonitor.PlugIns.Videos;
        public string m_appLink = "";
        public string m_webLink = "";

        /// <summary>The route of the payment in progress.</summary>
        public TransactionBackup.StoreType CurrentStoreType;

        public Awards m_awards = new();
        public DialogContent_PlayerReward.Reason m_rewardReason;

        /// <summary>The courier who is sold, or whose upgrade this is.</summary>
        public Characters.Type m_character;
        public PowerUps.Type m_powerUpType = PowerUps.Type.Magnet;
        public int m_powerUpCount = 1;
        public int m_powerUpSlots = PowerUps.DefaultUpgradeSlots;
        public int m_upgradeInitialLevel;
        public bool m_upgradeToMax;

        public string[] m_wallpaperResources = [];

        /// <summary>From 0 to 1, while the state says Downloading.</summary>
        public float m_downloadProgress;

        /// <summary>The names of a bundle's contents.</summary>
        public List<string> m_metaItemIds = [];

        /// <summary>For each of the contents: whoever owns it is not offered the bundle.</summary>
        public List<bool> m_ForceHideParentIfPurchased = [];
        public int m_metaCount;

        string? m_cachedImagePath;
        Sprite? m_cachedSprite;

        [Flags]
        public enum State
        {
            Hidden = 1,
            OneShot = 2,
            ShowInEditor = 4,
            OnSale = 8,
            Purchased = 16,
            RequiresConnection = 32,
            ShowIfPurchased = 64,
            Downloaded = 128,
            Downloading = 256,
            RemoveAds = 512,
            IsMeta = 1024,

            /// <summary>The next level of this upgrade is offered for a video.</summary>
            RewardedAd = 2048,
            CommingSoon = 4096,
            Subscription = 8192,
        }

        [Flags]
        public enum SupportedPlatforms
        {
            ios = 1,
            windows = 2,
            google = 4,
            amazon = 8,
            amazonvesper = 16,
        }

        public bool IsHidden => Has(State.Hidden);
        public bool IsOneShot => Has(State.OneShot);
        public bool IsBundle => m_metaItemIds.Count > 0;

        /// <summary>It pays for following the game on a social network.</summary>
        public bool IsSocialFollow
            => m_purchasedString.Contains("STORE_RINGS_TWITTER_PURCHASED") || m_purchasedString.Contains("STORE_RINGS_FACEBOOK_PURCHASED");

        public bool Has(State flag) => (m_state & flag) != 0;

        public void Set(State flag, bool isSet) => m_state = isSet ? m_state | flag : m_state & ~flag;

        public string GetSkuId() => GetCurrentPlatform() == SupportedPlatforms.ios ? m_osStore.MacSku : m_osStore.AndroidSku;

        public Sprite LoadSprite()
        {
            if (m_cachedSprite is null || m_cachedImagePath != m_image)
                m_cachedSprite = FindSprite() ?? LoadIcon(MissingIcon);
            m_cachedImagePath = m_image;
            return m_cachedSprite;
        }

        /// <summary>Takes back whatever sales and factors have done to the price and the amounts.</summary>
        public void ResetPlayerValues()
        {
            m_awards.m_playerRings = m_awards.m_baseRings;
            m_awards.m_playerStars = m_awards.m_baseStars;
            m_cost.m_playerCost = [.. m_cost.m_baseCost];
        }

        /// <summary>What is owned stays free.</summary>
        public void SetPayment(PaymentMethod payment)
        {
            m_payment = m_paymentBack = payment;
            OneShot_IsPurchased(this);
        }

        public override string ToString() => m_identifier;

        Sprite? FindSprite() => Assets.Find<Sprite>(m_type == EntryType.Character ? $"portraits/{m_image}" : IconPath(m_image));

        /// <summary>A value for each level of an upgrade; everything else uses the first.</summary>
        public sealed class Cost
        {
            public int[] m_baseCost = new int[PowerUps.DefaultUpgradeSlots];

            /// <summary>What the player pays, after the server's changes.</summary>
            public int[] m_playerCost = new int[PowerUps.DefaultUpgradeSlots];

            /// <summary>Counts for entries whose payment is Mixed.</summary>
            public PaymentMethod[] m_payment = new PaymentMethod[PowerUps.DefaultUpgradeSlots];
            public bool[] m_allowVideoPayment = new bool[PowerUps.DefaultUpgradeSlots];

            public int GetSize() => m_baseCost.Length;

            public void Resize(int newSize)
            {
                Array.Resize(ref m_baseCost, newSize);
                Array.Resize(ref m_playerCost, newSize);
                Array.Resize(ref m_payment, newSize);
                Array.Resize(ref m_allowVideoPayment, newSize);
            }
        }

        /// <summary>The currency that an entry gives: as authored, and after the server's changes.</summary>
        public sealed class Awards
        {
            public int m_baseRings = 100;
            public int m_baseStars;
            public int m_playerRings;
            public int m_playerStars;
        }

        /// <summary>What the platform's store says of the product. Base and player product are the same one.</summary>
        public sealed class OSStore
        {
            public string AndroidSku = "";
            public string MacSku = "";
            public ProductStateCode m_baseState;
            public ProductStateCode m_playerState;
            public string m_basePrice = "";
            public string m_playerPrice = "";
            public string m_baseCurrencyCode = "";
            public string m_playerCurrencyCode = "";
            public string m_baseNumericalPrice = "";
            public string m_playerNumericalPrice = "";

            public bool HasPrice => IsFetched(m_baseState) && IsFetched(m_playerState);

            static bool IsFetched(ProductStateCode state)
                => state is ProductStateCode.ProductInfoDone or ProductStateCode.ProductInfoDoneRrefershing;
        }
    }
}
