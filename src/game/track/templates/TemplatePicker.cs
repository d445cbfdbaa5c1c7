using static Farlane.Game.GameplayTemplate;

namespace Farlane.Game;

/// <summary>Chooses the templates of one run. Its rhythm goes on from section to section, or fast ones, which hold few, would never get a gap.</summary>
sealed class TemplatePicker(Random rng)
{
    static readonly Group[] s_rhythm = [Group.Standard, Group.Standard, Group.Gap, Group.Bonus];

    int m_slot;
    IdleRows m_idle;
    GameplayTemplate? m_last;
    GameplayTemplate? m_beforeLast;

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
                .Where(template => template.Admits(difficulty) && !IsRecent(template) && fits(template)),
        ];
        if (candidates.Count == 0)
            return null;

        GameplayTemplate picked = rng.DrawByWeight(candidates, template => template.Weight);
        (m_beforeLast, m_last) = (m_last, picked);
        return picked.CanMirror && rng.Next(2) == 0 ? picked.Mirrored() : picked;
    }

    bool IsRecent(GameplayTemplate template) => template.Name == m_last?.Name || template.Name == m_beforeLast?.Name;
}
