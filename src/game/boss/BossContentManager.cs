namespace Farlane.Game;

/// <summary>The list of bosses: which of them may come, and how their scenes are loaded.</summary>
public sealed class BossContentManager : ContentManager<BossContentManager>
{
    [Authored] List<BossItem> m_contentList = [];

    public override IReadOnlyList<ContentItem> ContentList => m_contentList;
    public IReadOnlyList<BossItem> ContentListBoss => m_contentList;

    public bool IsActive(string referenceName) => Find(referenceName) is not null;

    public bool IsAnyActiveBosses() => m_contentList.Exists(item => IsActive(item.m_referenceName));

    /// <summary>The excluded boss comes only when no other can.</summary>
    public string? RandomAvailableBossName(string? excludeBossName)
    {
        string[] candidates = [.. m_contentList.Select(item => item.m_referenceName).Where(name => name != excludeBossName && IsActive(name))];
        if (candidates.Length > 0)
            return candidates[Chance.Below(candidates.Length)];
        return excludeBossName is not null && IsActive(excludeBossName) ? excludeBossName : null;
    }

    public string? GetDisplayNameKey(string? referenceName) => Find(referenceName)?.m_displayNameKey;

    public string? GetFeatureStateKey(string? referenceName) => Find(referenceName)?.m_FeatureStateKey;

    public string? GetAudioBundleName(string? referenceName) => Find(referenceName)?.m_audioBundleName;

    public int GetTVType(string? referenceName) => Find(referenceName)?.m_tvType ?? -1;

    public IEnumerator LoadBoss(string referenceName)
    {
        yield return Scenes.LoadSoon(GetBundleName(referenceName)!);
    }

    public void UnloadBoss(string referenceName) => Scenes.Unload(GetBundleName(referenceName)!);

    BossItem? Find(string? referenceName) => m_contentList.Find(item => item.m_referenceName == referenceName);

    public sealed class BossItem : ContentItem
    {
        /// <summary>The server's switch for him, below the root "bosses".</summary>
        [Authored("featureStateKey")] public string m_FeatureStateKey = "";
        [Authored] public string m_displayNameKey = "";
        [Authored] public string m_audioBundleName = "";

        /// <summary>His tile on the sign of a spring.</summary>
        [Authored] public int m_tvType;
    }
}
