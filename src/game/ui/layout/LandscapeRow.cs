namespace Farlane.Game;

/// <summary>In a wide window its places stand side by side, and those without an active child leave no gap.</summary>
public sealed class LandscapeRow : Component
{
    [Authored] RectTransform[] m_places = [];

    /// <summary>The middle of the first place, and how far it is to the next.</summary>
    [Authored] float m_start, m_stride;

    protected override void LateStep()
    {
        if (Screen.Width <= Screen.Height)
            return;
        float x = m_start;
        foreach (RectTransform place in m_places)
        {
            if (!IsTaken(place))
                continue;
            place.AnchoredPosition = place.AnchoredPosition with { X = x };
            x += m_stride;
        }
    }

    static bool IsTaken(RectTransform place)
    {
        foreach (SceneObject child in place.Object.Children)
        {
            if (child.Active)
                return true;
        }
        return false;
    }
}
