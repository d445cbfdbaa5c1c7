namespace Farlane.Game;

public sealed partial class Enemy
{
    static readonly List<PlayerStats.StatNames> s_statsOfCharacter = new(4);

    [Authored] List<CharStatEntry> m_goldenKillCharStats = [];
    [Authored] GoldenEvent m_onGolden = new();

    Material? m_defaultMaterial;

    /// <summary>The statistics that grow when the runner jumps over it.</summary>
    [Authored] public List<PlayerStats.StatNames> JumpStats { get; private set; } = [];
    [Authored] public List<PlayerStats.StatNames> HomingKillStats { get; private set; } = [];
    [Authored("rollingKillStats")] public List<PlayerStats.StatNames> RollKillStats { get; private set; } = [];
    [Authored("divingKillStats")] public List<PlayerStats.StatNames> DiveKillStats { get; private set; } = [];
    [Authored] public List<PlayerStats.StatNames> GoldenKillStats { get; private set; } = [];

    public bool Golden { get; private set; }

    /// <summary>The list is good until the next call.</summary>
    public List<PlayerStats.StatNames> GoldenKillStats_Character(Characters.Type inCharacter)
    {
        s_statsOfCharacter.Clear();
        foreach (CharStatEntry entry in m_goldenKillCharStats)
            if (entry.Character == inCharacter)
                s_statsOfCharacter.Add(entry.StatName);
        return s_statsOfCharacter;
    }

    /// <summary>Takes the next step of the booster's pattern. The material is for enemies that have no golden skin.</summary>
    public void SetGoldenState(Material? goldenMaterial)
    {
        Golden = Boosters.IsNextEnemyGolden;
        if (Get<EnemySkin>() is { } skin)
        {
            skin.SelectSkin(Golden ? ENEMY_SKIN_TYPE.SPECIAL_1 : ENEMY_SKIN_TYPE.NORMAL);
            return;
        }
        if (EnemyModel is null)
            return;
        foreach (MeshRenderer renderer in EnemyModel.GetAll<MeshRenderer>(Reach.AllChildren))
            renderer.SharedMaterial = (Golden ? goldenMaterial : null) ?? m_defaultMaterial;
        m_onGolden.Run((Golden, goldenMaterial));
    }

    protected override void Wake() => m_defaultMaterial = EnemyModel?.Get<MeshRenderer>(Reach.Children)?.SharedMaterial;

    /// <summary>A statistic that grows when this courier destroys the enemy while it is golden.</summary>
    public sealed class CharStatEntry
    {
        [Authored] public Characters.Type Character { get; set; }
        [Authored] public PlayerStats.StatNames StatName { get; set; }
    }
}
