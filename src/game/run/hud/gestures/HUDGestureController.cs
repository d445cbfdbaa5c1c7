namespace Farlane.Game;

/// <summary>A hand that shows a swipe, with chevrons lighting up along its way. It moves on while time stands still for a lesson.</summary>
public sealed class HUDGestureController : Component
{
    [Authored] bool m_playOnEnable;

    /// <summary>Until the tutorial reports the gesture done.</summary>
    [Authored] bool m_shouldLoop;
    [Authored] GestureDirection m_gestureDirection = GestureDirection.Right;
    [Authored] float m_animationDuration = 1;
    [Authored] AudioClip? m_gestureAudio;
    [Authored] CallbackList m_onSwipeGestureFinished = new();

    /// <summary>A child: it is active only while the hint plays.</summary>
    [Authored] SceneObject m_gestureRoot = null!;
    [Authored] RectTransform m_pointerRoot = null!;
    [Authored] Curve m_pointerAlphaOverTime = Curve.Flat(1);

    /// <summary>Its chevrons point to the right, and are lit in their order.</summary>
    [Authored] RectTransform m_chevronRoot = null!;
    [Authored] Image[] m_chevrons = [];
    [Authored] Curve m_chevronAlphaOverTime = Curve.Flat(1);

    /// <summary>The share of a chevron's time in which the next one is lit too.</summary>
    [Authored] float m_chevronOverlap = .5f;

    Image m_pointerImage = null!;
    Vector2 m_way;
    float m_progress;
    bool m_looping;

    public enum GestureDirection
    {
        Up,
        Down,
        Left,
        Right,
    }

    public bool IsPlaying => m_gestureRoot.Active;

    public void PlayGestureUp() => Play(GestureDirection.Up);

    public void PlayGestureDown() => Play(GestureDirection.Down);

    public void PlayGestureLeft() => Play(GestureDirection.Left);

    public void PlayGestureRight() => Play(GestureDirection.Right);

    public void SetDirection(GestureDirection direction)
    {
        m_way = direction switch
        {
            GestureDirection.Up => Vector2.UnitY,
            GestureDirection.Down => -Vector2.UnitY,
            GestureDirection.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        m_chevronRoot.LocalRotation = Turning.OnScreen(float.RadiansToDegrees(MathF.Atan2(m_way.Y, m_way.X)));
    }

    /// <summary>A pass that is under way goes on.</summary>
    public void StartGestureAnimation()
    {
        m_looping = m_shouldLoop;
        if (!IsPlaying)
            BeginPass();
    }

    public void StopGestureAnimation() => m_gestureRoot.Active = false;

    /// <summary>Seconds of a pass; not to be changed during one.</summary>
    public void GestureDuration(float duration)
    {
        if (!IsPlaying)
            m_animationDuration = duration;
    }

    protected override void Wake()
    {
        m_pointerImage = m_pointerRoot.Need<Image>(Reach.AllChildren);
        StopGestureAnimation();
        EventDispatch.RegisterInterest("TutorialGestureComplete", this);
    }

    protected override void OnEnabled()
    {
        SetDirection(m_gestureDirection);
        if (m_playOnEnable)
            StartGestureAnimation();
    }

    protected override void Step()
    {
        if (!IsPlaying)
            return;
        m_progress += IndependantTimeDelta.Delta / m_animationDuration;
        if (m_progress <= 1)
            Pose();
        else if (m_looping)
            BeginPass();
        else
            Finish();
    }

    protected override void OnDisabled() => StopGestureAnimation();

    static void SetImageAlpha(Image image, Curve alpha, float share)
        => image.Colour = image.Colour with { A = share is >= 0 and <= 1 ? alpha.At(share * alpha.Length) : 0 };

    void Event_TutorialGestureComplete() => m_looping = false;

    void Play(GestureDirection direction)
    {
        SetDirection(direction);
        StartGestureAnimation();
    }

    void BeginPass()
    {
        m_gestureRoot.Active = true;
        m_progress = 0;
        Audio.PlayClip(m_gestureAudio, loop: false);
        Pose();
    }

    void Pose()
    {
        m_pointerRoot.AnchorMin = m_pointerRoot.AnchorMax = new Vector2(.5f) + m_way * (EaseUtilities.InOutSinusoidal(m_progress) - .5f);
        SetImageAlpha(m_pointerImage, m_pointerAlphaOverTime, m_progress);

        // Counted in the lit times of one chevron; the last goes out as the pass ends.
        float interval = 1 - m_chevronOverlap;
        float now = m_progress * (m_chevrons.Length * interval + m_chevronOverlap);
        for (int i = 0; i < m_chevrons.Length; i++)
            SetImageAlpha(m_chevrons[i], m_chevronAlphaOverTime, now - i * interval);
    }

    void Finish()
    {
        StopGestureAnimation();
        m_onSwipeGestureFinished.Run();
    }
}
