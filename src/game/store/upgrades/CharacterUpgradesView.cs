using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>One power-up of one courier: its level, what that does, and the price of the next. Without a price it only shows.</summary>
public sealed class CharacterUpgradesView : Component
{
    const float GlowSeconds = 2;

    /// <summary>Of two signs: the fonts hold no arrow.</summary>
    const string Arrow = "–›";

    static UpgradeEffects? s_effects;

    public PowerUps.Type m_upgradeType;

    [Authored] Image m_icon = null!;
    [Authored] Text m_upgradeName = null!;
    [Authored] Text m_effect = null!;

    /// <summary>Holds an image for each level that can be bought.</summary>
    [Authored] SceneObject m_steps = null!;
    [Authored] Sprite m_emptyStep = null!;
    [Authored] Sprite m_fullStep = null!;
    [Authored] Sprite m_topStep = null!;

    [Authored] PriceTag? m_price;
    [Authored] SceneObject? m_availableBadge;
    [Authored] Text? m_upgradeRewardText;
    [Authored] Image? m_upgradeTickGlow;
    [Authored] ParticleSystem? m_upgradeParticles;
    [Authored] SceneObject[] m_maxxedDisplayItems = [];
    [Authored] SceneObject[] m_nonMaxxedDisplayItems = [];

    /// <summary>The two texts lie on it.</summary>
    [Authored] SceneObject? m_tooltip;
    [Authored] Text? m_tooltipTitle;
    [Authored] Text? m_tooltipDesc;

    StoreEntry? m_storeEntry;

    int Level => PowerUpsInventory.GetPowerUpLevel(m_upgradeType, m_storeEntry!.m_character);
    bool IsAtTop => StoreUtils.IsFullyUpgraded(m_storeEntry!, m_storeEntry!.m_character);
    string KindId => $"STORE_POWERUPS_{m_upgradeType}".ToUpperInvariant();

    public void RefreshView(Characters.Type character)
    {
        m_storeEntry = PowerUps.UpgradeOf(m_upgradeType, character);
        Object.Active = m_storeEntry is not null;
        if (m_storeEntry is not { } entry)
            return;
        float[] levels = (s_effects ??= UpgradeEffects.Read()).SecondsOf(m_upgradeType);
        float duration = ToSeconds(UpgradeEffects.DurationAtLevel(levels, m_upgradeType, character));
        string seconds = LanguageUtils.FormatDecimal(duration);
        if (m_price is not null && !IsAtTop)
            seconds += $" <color=#27693A>{Arrow} {LanguageUtils.FormatDecimal(ToSeconds(levels[Level + 1]))}</color>";
        m_icon.Sprite = entry.LoadSprite();
        m_upgradeName.Id = entry.m_title;
        m_effect.Content = QVLanguage.Strings.Format(KindId + "_EFFECT", seconds);
        ShowSteps(entry);
        if (m_price is not null)
            UpdatePurchaseButtons(entry, m_price);

        float ToSeconds(float level) => m_upgradeType == PowerUps.Type.DashLength ? MathF.Round(level / DashMeter.BurnShare, 1) : level;
    }

    public void Trigger_PurchaseRequested()
    {
        if (!m_price!.IsOutdated)
            StoreEvents.Buy(m_storeEntry!);
    }

    public void Trigger_ShowTooltip(bool show)
    {
        QVLanguageStrings texts = QVLanguage.Strings;
        string experience = texts.Format("MISSION_XP_AWARD", PowerUpsInventory.GetPowerUpXPRewardForLevel(Level));
        m_tooltip!.Active = show;
        m_tooltipTitle!.Content = StoreTexts.Description(m_storeEntry!);
        m_tooltipDesc!.Content = IsAtTop
            ? m_effect.Content
            : $"{texts.GetString(KindId + "_UPGRADE_EFFECT")}\n{texts.GetString("UPGRADES_EARNS")} {experience}";
    }

    protected override void OnEnabled()
    {
        m_tooltip?.Active = false;
        m_upgradeTickGlow?.Object.Active = false;
        if (m_price is not null)
            EventDispatch.RegisterInterest("PowerUpLeveledUp", this);
    }

    protected override void Step()
    {
        bool hasFocusLeft = Focus.IsShown && Focus.Selected?.Parent != Object;
        if (m_tooltip is { Active: true } && (hasFocusLeft || Input.Touches is [{ How: Touch.Phase.Began }, ..]))
            m_tooltip.Active = false;
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    void ShowSteps(StoreEntry entry)
    {
        int level = Level;
        Sprite reached = IsAtTop ? m_topStep : m_fullStep;
        for (int step = 0; step < m_steps.Children.Count; step++)
        {
            m_steps.Children[step].Active = step < entry.m_powerUpSlots - 1;
            m_steps.Children[step].Need<Image>().Sprite = step < level ? reached : m_emptyStep;
        }
    }

    void UpdatePurchaseButtons(StoreEntry entry, PriceTag price)
    {
        StorePopulator.PurchaseOptions option = StorePopulator.DeterminePurchaseOption(entry, StorePopulator.Display.UpdateDownload);
        price.Show(entry, option);
        price.Need<QVButton>().Interactable = option == StorePopulator.PurchaseOptions.Available;
        m_availableBadge!.Active = StoreUtils.IsAffordable(entry, entry.m_character);
        m_upgradeRewardText!.Content = IsAtTop ? "" : $"+{PowerUpsInventory.GetPowerUpXPRewardForLevel(Level)}";
        foreach (SceneObject item in m_maxxedDisplayItems)
            item.Active = IsAtTop;
        foreach (SceneObject item in m_nonMaxxedDisplayItems)
            item.Active = !IsAtTop;
    }

    void Event_PowerUpLeveledUp(PowerUps.Type kind)
    {
        if (kind != m_upgradeType || m_storeEntry is null)
            return;
        Vector3 source = m_upgradeRewardText!.Transform.Position;
        TopRingBarOverlay.Instance?.AnimateXPChips(PowerUpsInventory.GetPowerUpXPRewardForLevel(Level - 1), source);
        m_upgradeParticles!.Play();
        StopRoutines();
        StartRoutine(Glow(m_upgradeTickGlow!, m_steps.Children[Level - 1].Transform.Position));
    }

    static IEnumerator Glow(Image glow, Vector3 place)
    {
        glow.Transform.Position = place;
        glow.Object.Active = true;
        for (float left = GlowSeconds; left > 0; left -= Time.RealDelta)
        {
            glow.Colour = Colour.White with { A = left / GlowSeconds };
            yield return null;
        }
        glow.Object.Active = false;
    }
}
