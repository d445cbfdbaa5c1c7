/*
 * Fills the fields that the main menu button binds to and moves its two panes. LookAtEvent gives
 * it an event, and Refresh takes time, title, picture and progress from that; without an event
 * nothing is filled. Enabling the button refreshes it and starts SwitchPanes, which runs until the
 * button is disabled, while Step renews the time text.
 */
using static Farlane.Game.FestiveEventLocalisation;

namespace Farlane.Game;

/// <summary>The event's button on the main menu. It slides between two panes: title and time, and the tokens so far.</summary>
public sealed class TicketEventButtonContent : Component
{
    // In seconds.
    [Authored] float m_timeBeforeSwitch = 3;
    [Authored] float m_uguiTransitionSpeed = 1;

    [Authored] Curve m_uguiTransitionCurve = Curve.Flat(1);
    [Authored] SceneObject m_eventLabelObject = null!;

    // Read by bindings.
    public string m_timeRemainingStr = "";
    public string m_itemCollectedStr = "";
    public float m_itemsCollectedAmmount;
    public Sprite? m_charSprite;
    public Texture? m_tokenImage;
    public Vector2 m_anchorMin = new(0, 0);
    public Vector2 m_anchorMax = new(2, 1);

    FestiveEvent? m_event;
    string m_eventButtonStr = "";
    Texture? mainEventTexCached;
    DateTime m_labelTime;

    public void LookAtEvent(FestiveEvent fe)
    {
        if (fe == m_event)
            return;
        m_event = fe;
        Refresh();
    }

    protected override void Start() => EventDispatch.RegisterInterest("OnStorePurchaseCompleted", this);

    protected override void OnEnabled()
    {
        // Step renews nothing but the time, so a button that comes back gets the new token count
        // here.
        Refresh();
        StartRoutine(SwitchPanes());
    }

    // The game's clock moves in whole seconds.
    protected override void Step()
    {
        if (m_event is not null && m_labelTime != DCTime.GetCurrentTimeUtc())
            RefreshTime(m_event);
    }

    protected override void OnDisabled() => StopRoutines();

    void Refresh()
    {
        if (m_event is null)
            return;
        RefreshTime(m_event);
        RefreshTitle(m_event);
        RefreshPicture(m_event);
        m_itemsCollectedAmmount = EventProgress.ShareOf(m_event);
        m_itemCollectedStr = EventProgress.SummaryOf(m_event);
    }

    void RefreshTime(FestiveEvent fe)
    {
        m_labelTime = DCTime.GetCurrentTimeUtc();
        m_timeRemainingStr = EventDialogController.FormatTime("EVENT_TIME_LEFT", fe.GetTimeRemaining());
    }

    void RefreshTitle(FestiveEvent fe)
    {
        const EventStrings Replacement = EventStrings.MAIN_MENU_EVENT_BUTTON_TIMER_OVERRIDE;

        SetUguiEventDialogString(fe, ref m_eventButtonStr, m_eventLabelObject, DoesEventStringExist(fe, Replacement) ? Replacement : EventStrings.TITLE);
        // A title that contains "UNKNOWN" counts as not found: the label is not given the text,
        // and the event is marked as a failed download. A title that is found takes the mark away.
        bool isMissing = m_eventButtonStr.Contains("UNKNOWN");
        if (!isMissing)
            m_eventLabelObject.Need<LocalisedStringProperties>().SetActiveString(m_eventButtonStr);
        fe.SetDownloadFailed(isMissing, resetCounter: true);
    }

    void RefreshPicture(FestiveEvent fe)
    {
        m_tokenImage = fe.LoadTexture(FestiveEvent.TextureAssetRef.Content_UI_ProgressionIcon_frontEnd);
        Texture? picture = fe.LoadTexture(FestiveEvent.TextureAssetRef.Content_UI_MainImage);
        if (picture is null)
        {
            Log.Warning("mainEventTex null, load reward sprite");
            bool hasCourier = FestiveEventManager.FindCharacterBasedOnEvent(fe, out Characters.Type courier);
            m_charSprite = hasCourier ? CharacterContentManager.GetUISprite(courier) : null;
        }
        else if (picture != mainEventTexCached)
            m_charSprite = new Sprite(picture);
        // Remembered so that a refresh with the same picture makes no new sprite. Null is
        // remembered too, so a picture that arrives later differs from it and replaces the
        // courier's sprite.
        mainEventTexCached = picture;
    }

    IEnumerator SwitchPanes()
    {
        SlideTo(0);
        for (int from = 0; ; from = 1 - from)
        {
            yield return Wait.Seconds(m_timeBeforeSwitch);
            for (float progress = 0; progress <= 1;)
            {
                // The speed is really a duration, so a larger value is slower: at 2, a frame of
                // 0.5 seconds adds 0.25. The last step may pass 1; it is capped below, so the
                // slide ends at the curve's value for 1.
                progress += Time.Delta / m_uguiTransitionSpeed;
                SlideTo(float.Lerp(from, 1 - from, m_uguiTransitionCurve.At(Math.Min(progress, 1))));
                yield return null;
            }
        }
    }

    /// <summary>0 shows the first pane, 1 the second.</summary>
    void SlideTo(float pane)
    {
        // The span stays two wide and just moves left: pane 0 gives 0 to 2, pane 0.25 gives -0.25
        // to 1.75, pane 1 gives -1 to 1.
        m_anchorMin.X = -pane;
        m_anchorMax.X = 2 - pane;
    }

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        // Any result but Fail refreshes the button, not Success alone, and just for characters.
        if (entry?.m_type == StoreContent.EntryType.Character && result != StorePurchases.Result.Fail)
            Refresh();
    }
}
