namespace Farlane.Game;

/// <summary>A bare tap area: a graphic that is seen and answers while it is enabled, whatever lies over it.</summary>
public class UIDumbButton : PageComponent
{
    Graphic m_guiTexture = null!;

    /// <summary>Whether it shows and answers; the component itself goes on stepping.</summary>
    public new bool Enabled { get; set; }

    public void ShowButton(bool show) => m_guiTexture.Colour = m_guiTexture.Colour with { A = show ? 1 : 0 };

    protected override void Start()
    {
        EventDispatch.RegisterInterest("DisableGameState", this);
        EventDispatch.RegisterInterest("ResetGameState", this);
        m_guiTexture = Need<Graphic>();
    }

    protected override void Step()
    {
        ShowButton(Enabled);
        if (Enabled && Input.IsReleased(Key.MouseLeft) && Rect.Covers(Input.Mouse))
            Event_ButtonSelected();
    }

    protected virtual void Event_ButtonSelected()
    {
    }

    void Event_DisableGameState() => Enabled = false;

    void Event_ResetGameState(GameState.Mode mode) => Enabled = false;
}
