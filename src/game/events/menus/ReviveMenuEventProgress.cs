namespace Farlane.Game;

/// <summary>On the revive page of an event run: how many tokens are still out there.</summary>
public sealed class ReviveMenuEventProgress : Component
{
    // Read by bindings.
    public bool m_isEventRun;
    public Texture? m_imageTexture;
    public string m_descriptionText = "2/6";
    public float m_progressionSliderValue = .35f;

    protected override void OnEnabled()
    {
        m_isEventRun = FestiveEventManager.IsEventRun;
        if (FestiveEventManager.GetFestiveEvent() is not { } current)
            return;
        m_imageTexture = FestiveEventManager.ActiveEventLoadTexture(FestiveEvent.TextureAssetRef.Content_UI_ProgressionIcon_frontEnd);
        m_descriptionText = EventProgress.SummaryOf(current);
        m_progressionSliderValue = EventProgress.ShareOf(current);
    }
}
