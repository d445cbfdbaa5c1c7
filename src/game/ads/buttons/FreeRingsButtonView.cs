namespace Farlane.Game;

/// <summary>Locks the free-rings button while there is no video or its wait runs.</summary>
public sealed class FreeRingsButtonView : Component
{
    FreeRingsButtonContent m_content = null!;
    QVButton m_button = null!;

    protected override void Wake()
    {
        m_content = Need<FreeRingsButtonContent>();
        m_button = Need<QVButton>();
    }

    protected override void LateStep() => m_button.Interactable = m_content.ButtonActive && m_content.DoneCountDownWatchAds;
}
