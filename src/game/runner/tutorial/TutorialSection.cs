namespace Farlane.Game;

/// <summary>One track of the tutorial: a run of the templates in its group.</summary>
public sealed record TutorialSection(int m_startIndex, int m_templateCount, TutorialSection.Type m_type)
{
    public enum Type
    {
        Undefined,
        Survival,
        Kill,
    }
}
