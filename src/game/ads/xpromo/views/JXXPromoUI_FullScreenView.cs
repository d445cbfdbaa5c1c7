namespace Farlane.Game;

/// <summary>
/// Pages through the promoted games without end. It has three pages and rests on the middle one; after a move to a neighbour the
/// games change places, and it rests on the middle one again.
/// </summary>
public sealed class JXXPromoUI_FullScreenView : PageComponent
{
    // Scroll positions run from 0, the previous game, to 1, the next.
    const float m_spacing = .5f;
    const float m_snapDistance = .16665f;

    /// <summary>Seconds for the whole way from 0 to 1.</summary>
    const float m_transitionDuration = .25f;
    const string m_defualtButtonLocalisation = "PLAY FOR FREE";

    /// <summary>Previous, current and next.</summary>
    [Authored] JXXPromoUI_Page[] m_pages = [];
    [Authored] RectTransform m_scrolledContent = null!;
    [Authored] SceneObject m_pipHorizontalGroup = null!;
    [Authored] SceneObject m_pipTemplate = null!;
    [Authored] Sprite m_emptyPip = null!;
    [Authored] Sprite m_fullPip = null!;
    [Authored] SceneObject m_previousAdButton = null!;
    [Authored] SceneObject m_nextAdButton = null!;

    JXXPromoAd[] m_ads = [];
    Image[] m_pips = [];
    string m_buttonText = "";
    float m_position = m_spacing;
    Routine? m_positionAnimator;

    public int currentAd { get; private set; }

    int PreviousAd => (currentAd + m_ads.Length - 1) % m_ads.Length;
    int NextAd => (currentAd + 1) % m_ads.Length;
    bool CanScroll => m_ads.Length > 1;

    public void WillShow(JXXPromoAd[] ads, int indexFirstAdToShow, string? localisedText)
    {
        m_ads = ads;
        m_buttonText = localisedText ?? m_defualtButtonLocalisation;
        m_previousAdButton.Active = m_nextAdButton.Active = m_pipHorizontalGroup.Active = CanScroll;
        SetupAdPips();
        RefreshContent(indexFirstAdToShow);
    }

    public void LeftButtonClicked() => StartScrollAnimation(0);

    public void RightButtonClicked() => StartScrollAnimation(1);

    public void PlayForFreeButtonClicked()
    {
        if (m_ads.Length > 0)
            JXXPromo.PlayForFreeButtonClicked(m_ads[currentAd]);
    }

    protected override void OnDragBegin(PointerEvent pointer) => m_positionAnimator?.Stop();

    protected override void OnDrag(PointerEvent pointer)
    {
        if (CanScroll)
            ScrollTo(m_position - pointer.Delta.X / Rect.OnScreen.Width * m_spacing);
    }

    protected override void OnDragEnd(PointerEvent pointer)
    {
        float way = m_position - m_spacing;
        StartScrollAnimation(Math.Abs(way) < m_snapDistance ? m_spacing : m_spacing + Math.Sign(way) * m_spacing);
    }

    protected override void OnDisabled()
    {
        m_positionAnimator?.Stop();
        ReleasePictures();
    }

    static float ApplyEasingStyle(float t) => t < .5f ? 4 * t * t * t : 1 + MathF.Pow(2 * t - 2, 3) / 2;

    void SetupAdPips()
    {
        foreach (Image pip in m_pips)
            pip.Object.Destroy();
        m_pips = [.. m_ads.Select(_ => m_pipTemplate.Copy(m_pipHorizontalGroup).Need<Image>())];
    }

    void RefreshContent(int indexOfAdToShow)
    {
        currentAd = indexOfAdToShow;
        for (int i = 0; i < m_pips.Length; i++)
            m_pips[i].Sprite = i == currentAd ? m_fullPip : m_emptyPip;

        // All go back first, since the pools hold no more than the three pages need.
        ReleasePictures();
        m_pages[0].Show(m_ads[PreviousAd], m_buttonText);
        m_pages[1].Show(m_ads[currentAd], m_buttonText);
        m_pages[2].Show(m_ads[NextAd], m_buttonText);
        ScrollTo(m_spacing);
        JXXPromo.OnShowFullScreenView(m_ads[currentAd]);
    }

    void ReleasePictures()
    {
        foreach (JXXPromoUI_Page page in m_pages)
            page.Release();
    }

    void ScrollTo(float position)
    {
        m_position = Math.Clamp(position, 0, 1);
        float left = -m_position / m_spacing;
        m_scrolledContent.Anchors = new Vector4(left, 0, left + m_pages.Length, 1);
    }

    void StartScrollAnimation(float targetPosition)
    {
        if (!CanScroll)
            return;
        m_positionAnimator?.Stop();
        m_positionAnimator = StartRoutine(Move(m_position, targetPosition));
    }

    IEnumerator Move(float from, float to)
    {
        float duration = Math.Abs(to - from) * m_transitionDuration;
        for (float progress = 0; progress < duration; progress += Time.RealDelta)
        {
            ScrollTo(float.Lerp(from, to, ApplyEasingStyle(progress / duration)));
            yield return null;
        }
        ScrollTo(to);
        if (to != m_spacing)
            RefreshContent(to > m_spacing ? NextAd : PreviousAd);
    }
}
