namespace Farlane.Game;

// The level, the bar that fills towards the next one, and the tooltip that says what that one pays.
public sealed partial class TopRingBarOverlay
{
    /// <summary>A sliver, so that an empty bar still reads as one.</summary>
    const float LeastFill = .05f;

    [Authored] RectTransform xpBarRect = null!;
    [Authored] RectTransform m_tooltipButton = null!;
    [Authored] ParticleSystem m_xpBarFizzleParticles = null!;
    [Authored] int m_xpBarFizzleDensity = 50;
    [Authored] Sprite? m_vkrSprite;
    [Authored] Sprite? m_goldRingSprite;

    // Read by bindings.
    public string numXP = "";
    public int multiplier = 1;
    public string progressSummary = "";
    public float progressFillAmount;
    public string xpAwardAmount = "";
    public Sprite? xpAwardSprite;
    public bool showTooltip;
    public bool tooltipShowNormal = true;

    /// <summary>Set by whoever has a new level to celebrate. The bar keeps the old level, fills it to its end, and clears this.</summary>
    public bool isLevelingUp;

    /// <summary>The back key then closes it and not the page.</summary>
    public static bool IsTooltipOpen => Instance is { IsShowing: true, showTooltip: true };

    public bool tooltipShowMax => !tooltipShowNormal;

    public Vector3 GetXPBarEdge()
    {
        Area bar = xpBarRect.OnScreen;
        return new Vector3(bar.X + bar.Width * progressFillAmount, bar.Centre.Y, 0);
    }

    public void Trigger_ShowTooltip()
    {
        if (XPTooltipEnabled)
            showTooltip = !showTooltip;
    }

    /// <summary>
    /// At a touch, at the back key, or when the page is left by another key. A touch on its own button is left to that, which would
    /// else open it again when let go.
    /// </summary>
    void CloseTooltip()
    {
        showTooltip &= !MenuStack.IsMoving && !Utils.IsBackKeyReleased;
        if (showTooltip && Input.Touches is [{ How: Touch.Phase.Began } touch, ..] && !m_tooltipButton.Covers(touch.Position))
            showTooltip = false;
    }

    void UpdateXPCount(float t, int amount)
    {
        numXP = LanguageUtils.FormatNumber(amount);
        if (!isLevelingUp)
            multiplier = XpSystem.GetLevelFromXPAmount(amount);
        int gained = amount - XpSystem.GetAbsoluteThresholdForLevel(multiplier);
        int needed = XpSystem.GetLevelMetaData(multiplier)!.XpToNextLevel;
        if (isLevelingUp)
            FillOldLevel(gained > needed ? 1 : t, gained, needed);
        else
            FillLevel(t, gained, needed);
    }

    void FillOldLevel(float t, int gained, int needed)
    {
        progressSummary = $"{(t < 1 ? gained : needed)}/{needed}";
        progressFillAmount = float.Lerp(progressFillAmount, 1, t);
        if (t < 1)
            return;
        isLevelingUp = false;
        m_xp.Stop();
    }

    void FillLevel(float t, int gained, int needed)
    {
        // A level pays when it is reached, so the reward still to come is the next one's.
        XpSystemDataSO.XpLevelMetaData? next = XpSystem.GetLevelMetaData(multiplier + 1);
        tooltipShowNormal = next is not null;
        progressSummary = next is null ? QVLanguage.Strings.GetString("MULTIPLIER_MAX") : $"{gained}/{needed}";
        xpAwardAmount = LanguageUtils.FormatNumber(next?.RewardAmount ?? 0);
        xpAwardSprite = next is null ? null : next.RewardType == XpSystem.RewardType.VornRings ? m_vkrSprite : m_goldRingSprite;

        float progress = next is null ? 1 : XpSystem.GetProgress();
        bool isRising = progress > progressFillAmount;
        progressFillAmount = Math.Max(LeastFill, isRising ? float.Lerp(progressFillAmount, progress, t) : progress);
        if (!isRising || t >= 1)
            return;
        m_xpBarFizzleParticles.Transform.Position = GetXPBarEdge();
        m_xpBarFizzleParticles.Emit(m_xpBarFizzleDensity);
    }
}
