using static Farlane.Game.GameplayTemplate;

namespace Farlane.Game;

/// <summary>Chooses the templates of one run. Its rhythm goes on from section to section, or fast ones, which hold few, would never get a gap.</summary>
sealed class TemplatePicker(Random rng)
{
    /// <summary>So many templates do not come back while another fits, and the last two never do.</summary>
    const int Remembered = 11;

    static readonly Group[] s_rhythm = [Group.Standard, Group.Standard, Group.Gap, Group.Bonus];

    // The latest comes first.
    readonly List<string> m_recent = [];

    int m_slot;
    IdleRows m_idle;

    /// <param name="plainRows">The empty floor before the section's first template.</param>
    public void StartSection(int plainRows) => m_idle = IdleRows.All(plainRows);

    /// <summary>Null when nothing fits any more.</summary>
    public GameplayTemplate? PickNext(float difficulty, bool mayHaveGap, Func<GameplayTemplate, bool> fits)
    {
        Group group = s_rhythm[m_slot % s_rhythm.Length];
        if (group == Group.Gap && !mayHaveGap)
            group = Group.Standard;

        if ((Pick(group, difficulty, MayFollow) ?? Pick(Group.Standard, difficulty, MayFollow)) is not { } picked)
            return null;

        m_slot++;
        m_idle = m_idle.After(picked);
        return picked;

        bool MayFollow(GameplayTemplate template)
            => fits(template) && m_idle.Admits(template) && (!template.CanMirror || m_idle.Mirrored.Admits(template));
    }

    public GameplayTemplate? Pick(Group group, float difficulty, Func<GameplayTemplate, bool> fits)
    {
        List<GameplayTemplate> candidates =
        [
            .. GameplayTemplateDatabase.Instance.InGroup(group)
                .Where(template => template.Admits(difficulty) && !IsAmongLast(2, template) && fits(template)),
        ];
        if (candidates.Count == 0)
            return null;

        List<GameplayTemplate> fresh = candidates.FindAll(template => !IsAmongLast(Remembered, template));
        GameplayTemplate picked = rng.DrawByWeight(fresh.Count > 0 ? fresh : candidates, template => template.Weight);
        m_recent.Insert(0, picked.Name);
        return picked.CanMirror && rng.Next(2) == 0 ? picked.Mirrored() : picked;
    }

    bool IsAmongLast(int count, GameplayTemplate template) => m_recent.Take(count).Contains(template.Name);
}
