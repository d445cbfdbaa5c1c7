namespace Farlane.Game;

/// <summary>What goes with each courier, and the exchange of the runner's model for the one in a courier's bundle.</summary>
public sealed partial class CharacterContentManager : ContentManager<CharacterContentManager>
{
    /// <summary>In the order of <see cref="Characters.Type"/>. Menus ask before the scene stands, so the lookups are static.</summary>
    [Kept] static readonly CharacterItem[] s_contentList = [.. Characters.All.Select(id => new CharacterItem(id))];

    public override IReadOnlyList<ContentItem> ContentList => s_contentList;

    public static string? GetReferenceNameByID(Characters.Type ID) => ItemOf(ID)?.m_referenceName;

    public static Characters.Type GetCharacterID(string referenceName) => FirstWith(item => item.m_referenceName == referenceName);

    public static string? GetBundleNameByID(Characters.Type ID) => ItemOf(ID)?.m_bundleName;

    public static string? GetLocalisedNameID(Characters.Type ID) => ItemOf(ID)?.m_localisedNameID;

    public static string GetLocalisedName(Characters.Type ID) => GetLocalisedNameID(ID) is { } id ? QVLanguage.Strings.GetString(id) : "";

    public static Sprite? GetUISprite(Characters.Type ID) => Assets.Find<Sprite>($"portraits/small/{ID}");

    /// <summary>In a frame of its own, to stand among drawn pictures.</summary>
    public static Sprite? GetFaceSprite(Characters.Type ID) => Assets.Find<Sprite>($"portraits/faces/{ID}");

    /// <summary>Null for a courier without a drawn name plate, whose name is shown as text.</summary>
    public static Sprite? GetNameSprite(Characters.Type ID) => Assets.Find<Sprite>($"portraits/names/{ID}");

    /// <summary>Empty for a courier who has no entry in the store.</summary>
    public static string GetStoreID(Characters.Type ID) => ItemOf(ID)?.m_storeID ?? "";

    public static Characters.Type GetCharacterIDFromStoreID(string storeID) => FirstWith(item => storeID != "" && item.m_storeID == storeID);

    public static Characters.Type GetCharacterIDFromStoreEntry(StoreContent.StoreEntry storeEntry)
        => FirstWith(item => StoreContent.GetStoreEntryForCharacter(item.m_ID) == storeEntry);

    public static string GetContentSet(Characters.Type ID) => ItemOf(ID)?.m_contentSetID ?? ContentRequirements.DefaultContentSetID;

    public static bool GetIsAvailable(Characters.Type ID) => ItemOf(ID)?.m_available ?? false;

    /// <summary>The courier's model stands in the scene.</summary>
    public static bool GetIsInMemory(Characters.Type ID) => Instance.m_currentlyLoadedCharacter == ID;

    public static bool GetIsDownloadRequired(Characters.Type ID)
        => GetBundleNameByID(ID) is { } bundle && !GetIsInMemory(ID) && !AssetManager.GetIsReady(bundle, isAllowFallback: true);

    public static bool IsBird(Characters.Type ID) => ID is Characters.Type.Hoskel or Characters.Type.Pimber or Characters.Type.Drossel;

    /// <summary>Begins to fetch a courier who has just been bought.</summary>
    public static void RequestContent(StoreContent.StoreEntry storeEntry)
    {
        if (GetReferenceNameByID(GetCharacterIDFromStoreID(storeEntry.m_identifier)) is { } referenceName)
            Instance.RequestContent([referenceName], null, null);
    }

    // The same for who knows a courier by his reference name.
    public static string? GetLocalisedNameID(string referenceName) => GetLocalisedNameID(GetCharacterID(referenceName));
    public static string GetLocalisedName(string referenceName) => GetLocalisedName(GetCharacterID(referenceName));
    public static Sprite? GetUISprite(string referenceName) => GetUISprite(GetCharacterID(referenceName));
    public static Sprite? GetNameSprite(string referenceName) => GetNameSprite(GetCharacterID(referenceName));
    public static string GetStoreID(string referenceName) => GetStoreID(GetCharacterID(referenceName));
    public static string GetContentSet(string referenceName) => GetContentSet(GetCharacterID(referenceName));

    static CharacterItem? ItemOf(Characters.Type ID) => Characters.IsCharacter(ID) ? s_contentList[(int)ID] : null;

    static Characters.Type FirstWith(Predicate<CharacterItem> isMeant) => Array.Find(s_contentList, isMeant)?.m_ID ?? Characters.Type.NoCharacter;

    /// <summary>All of a courier's names follow from the one in <see cref="Characters.Type"/>.</summary>
    public sealed class CharacterItem : ContentItem
    {
        public readonly Characters.Type m_ID;
        public readonly bool m_available;
        public readonly string m_localisedNameID;
        public readonly string m_storeID;
        public readonly string? m_contentSetID;

        public CharacterItem(Characters.Type id)
        {
            m_ID = id;
            m_referenceName = id.ToString().ToLowerInvariant();
            m_bundleName = $"character_{m_referenceName}";
            m_available = Characters.KLDCharacter.Contains(id);
            m_localisedNameID = m_bundleName.ToUpperInvariant();
            m_storeID = id == Characters.Type.Kestro ? "" : m_bundleName;
            m_contentSetID = id switch
            {
                Characters.Type.Wockle_Wockle => WockleParameters.WockleContentSet,
                Characters.Type.Wockle_MsWockle => WockleParameters.MsWockleContentSet,
                _ => null,
            };
        }
    }
}
