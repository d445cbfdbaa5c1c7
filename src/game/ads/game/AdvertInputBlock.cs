namespace Farlane.Game;

/// <summary>Blocks input from the request for a full-screen advert to its close. A network may take seconds to show one.</summary>
public sealed class AdvertInputBlock : Component
{
    bool m_isBlocking;

    protected override void LateStep()
    {
        if (!ScreenBlockController.Instance.Exists)
            return;
        if (JXAds.IsShowingAdvert())
        {
            m_isBlocking = true;
            ScreenBlockController.Instance.Block(true);
        }
        else if (m_isBlocking)
        {
            // This also ends the five seconds that a video button blocks, which are longer than the video.
            m_isBlocking = false;
            ScreenBlockController.Instance.DisableBlocking();
        }
    }

    protected override void Start() => EventDispatch.RegisterInterest("3rdPartyInactive", this);

    /// <summary>A show that fails at once is over before any step has seen it.</summary>
    void Event_3rdPartyInactive() => m_isBlocking = true;
}
