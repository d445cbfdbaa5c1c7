namespace Farlane.Game;

/// <summary>
/// In a wide window keeps content to a greatest width, centred, and lets it spring there when the window changes. For pages that stretch:
/// those of the game do not, since each has a <see cref="LandscapeModeModifier"/> that places its parts side by side.
/// </summary>
public sealed class MenuContentWidthClamp : PageComponent
{
    /// <summary>Its own when empty.</summary>
    [Authored] RectTransform? m_transformToWatch;
    [Authored] RectTransform[] m_transformsToClamp = [];
    [Authored] CallbackList m_onOrientationChange = new();

    float m_maximumWidth = 1720;
    bool m_animateTransition = true;
    float m_transitionDuration = .5f;
    float[] m_currentWidth = [];
    Routine?[] m_targetAnimation = [];
    Routine? m_waitForNextFrame;
    bool m_hasRect;
    bool m_landscape;

    RectTransform Watched => m_transformToWatch ?? Rect;
    bool IsLandscape => Watched.Area.Width > Watched.Area.Height;
    float Margin => IsLandscape ? Math.Max(0, SideMargins.For(m_maximumWidth, Watched.Area.Width)) : 0;

    protected override void Wake()
    {
        if (QVUIEffectManager.Instance is not { Exists: true } effects)
            return;
        m_maximumWidth = effects.MaximumWidthInLandscape;
        m_animateTransition = effects.AnimateOrientationTransition;
        m_transitionDuration = effects.OrientationTransitionDuration;
    }

    protected override void OnEnabled()
    {
        if (!m_hasRect)
            Initialise();
        else if (IsLandscape != m_landscape)
            m_waitForNextFrame = StartRoutine(LayOutNextFrame(animate: false));
    }

    protected override void OnResized()
    {
        if (m_hasRect && Object.ActiveInHierarchy && Watched.Object.ActiveInHierarchy && m_waitForNextFrame is not { IsRunning: true })
            m_waitForNextFrame = StartRoutine(LayOutNextFrame(animate: true));
    }

    void Initialise()
    {
        m_hasRect = m_transformsToClamp.Length > 0 && Array.TrueForAll(m_transformsToClamp, entry => entry.Exists);
        if (!m_hasRect)
        {
            Log.Warning("[ClampContentWidth]: References missing. Transitions will be disabled.");
            return;
        }
        m_landscape = IsLandscape;
        m_currentWidth = new float[m_transformsToClamp.Length];
        m_targetAnimation = new Routine?[m_transformsToClamp.Length];
        for (int entry = 0; entry < m_transformsToClamp.Length; entry++)
            Settle(entry, Margin);
    }

    IEnumerator LayOutNextFrame(bool animate)
    {
        yield return null;
        m_waitForNextFrame = null;
        // The spring runs on game time: while that stands, it would leave the page at its old width.
        LayOut(animate && m_animateTransition && Time.Scale > 0);
        m_onOrientationChange.Run();
        m_landscape = IsLandscape;
        if (QVUIEffectManager.Instance.Exists)
            QVUIEffectManager.Instance.LandscapeOrientation = m_landscape;
    }

    /// <summary>A change that comes while an entry still springs sets that one and all after it at once.</summary>
    void LayOut(bool animate)
    {
        for (int entry = 0; entry < m_transformsToClamp.Length; entry++)
        {
            animate &= m_targetAnimation[entry] is not { IsRunning: true };
            m_targetAnimation[entry]?.Stop();
            if (animate && m_transformsToClamp[entry].Object.ActiveInHierarchy)
                m_targetAnimation[entry] = StartRoutine(Spring(entry, Margin));
            else
                Settle(entry, Margin);
        }
    }

    IEnumerator Spring(int entry, float margin)
    {
        float start = SideMargins.For(m_currentWidth[entry], Watched.Area.Width);
        for (float progress = 0; progress < m_transitionDuration && start != margin; progress += Time.Delta)
        {
            float eased = Math.Clamp(EaseUtilities.OutElastic(progress / m_transitionDuration), 0, 1);
            m_transformsToClamp[entry].SetSideMargins(float.Lerp(start, margin, eased));
            yield return null;
        }
        Settle(entry, margin);
    }

    void Settle(int entry, float margin)
    {
        m_transformsToClamp[entry].SetSideMargins(margin);
        m_currentWidth[entry] = m_transformsToClamp[entry].Area.Width;
    }
}
