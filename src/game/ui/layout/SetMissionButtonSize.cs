namespace Farlane.Game;

/// <summary>Holds a button at one height in the menus and at another around a run.</summary>
public sealed class SetMissionButtonSize : PageComponent
{
    /// <summary>Its own when empty.</summary>
    [Authored] RectTransform? m_target;
    [Authored] float m_menuFlowHeight = 200;
    [Authored] float m_gameFlowHeight = 240;
    [Authored] bool m_setToGameFlow;

    public void SetToMenuFlowHeight() => Apply(isGameFlow: false);

    public void SetToGameFlowHeight() => Apply(isGameFlow: true);

    protected override void Step() => Apply(m_setToGameFlow);

    void Apply(bool isGameFlow)
    {
        m_setToGameFlow = isGameFlow;
        (m_target ?? Rect).SizeDelta = new Vector2(0, isGameFlow ? m_gameFlowHeight : m_menuFlowHeight);
    }
}
