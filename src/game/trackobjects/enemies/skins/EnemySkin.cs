/*
 * Keeps the current look in m_enemySkin and applies it on waking and whenever SelectSkin accepts a
 * different one. Looks without a TypeSkin have their body switched on or off, while the chosen
 * TypeSkin arranges its own parts.
 */
namespace Farlane.Game;

/// <summary>The looks of an enemy, of which one is shown.</summary>
public sealed class EnemySkin : Component
{
    [Authored] List<EnemySkinInfo> m_listSkinInfos = [];

    ENEMY_SKIN_TYPE m_enemySkin;
    List<SceneObject>? m_bodies;

    /// <summary>A look that it does not have changes nothing.</summary>
    public void SelectSkin(ENEMY_SKIN_TYPE skin)
    {
        if (skin == m_enemySkin || Find(skin) is null)
            return;
        m_enemySkin = skin;
        ChangeSkin();
    }

    public void ChangeSkin()
    {
        // A TypeSkin that is not chosen is left alone: parts it showed go dark only if the chosen
        // one lists them too.
        foreach (EnemySkinInfo info in m_listSkinInfos)
            if (info.TypeSkin is null)
                info.SkinBody?.Active = info.EnemySkin == m_enemySkin;
            else if (info.EnemySkin == m_enemySkin)
                info.TypeSkin.ExcuteChangeSkin();
    }

    public EnemySkinInfo? GetSkinCurrent() => Find(m_enemySkin);

    /// <summary>
    /// Gathered on the first call and kept, so later changes to the looks are not seen.
    /// </summary>
    public Listing<SceneObject> GetAllBodySkin() => new(m_bodies ??= [.. m_listSkinInfos.Select(info => info.SkinBody).OfType<SceneObject>().Distinct()]);

    protected override void Wake() => ChangeSkin();

    EnemySkinInfo? Find(ENEMY_SKIN_TYPE skin)
    {
        foreach (EnemySkinInfo info in m_listSkinInfos)
            if (info.EnemySkin == skin)
                return info;
        return null;
    }
}
