namespace Farlane.Game;

/// <summary>A booster to pack: how many the player has, or else its price. Holding it shows its help.</summary>
public sealed class BoosterCard : PageComponent
{
    const float OpacityWithoutRoom = .4f;

    [Authored] PowerUps.Type m_type;
    [Authored] Image m_image = null!;
    [Authored] Text m_name = null!;
    [Authored] Text m_effect = null!;
    [Authored] PriceTag m_toggle = null!;
    [Authored] SceneObject m_spinner = null!;

    /// <summary>Each lies on its badge.</summary>
    [Authored] Text m_countLabel = null!;
    [Authored] Text m_multiplierValue = null!;

    [Authored] Sprite m_plainCard = null!;
    [Authored] Sprite m_chosenCard = null!;
    [Authored] Sprite m_tick = null!;

    public PowerUps.Type Kind => m_type;

    BoostersHelpController Help => Get<BoostersHelpController>(Reach.Parents)!;

    /// <summary>The server's factor, on days when it is not 1.</summary>
    public static void ShowMultiplier(Text label, PowerUps.Type? booster)
    {
        int factor = booster is { } kind ? Boosters.GetBoosterMultiplier(kind) : 1;
        label.Content = $"x{factor}";
        label.Object.Parent!.Active = factor != 1;
    }

    /// <summary>Blocked while the player is being offered rings.</summary>
    public void Show(bool isBlocked)
    {
        StoreContent.StoreEntry entry = MenuBoosters.StoreEntry(m_type);
        StoreEntryAppearanceManager styles = StoreEntryAppearanceManager.Instance;
        bool isChosen = Boosters.IsBoosterSelected(m_type);
        int stock = MenuBoosters.StockOf(m_type);
        Need<Image>().Sprite = isChosen ? m_chosenCard : m_plainCard;
        Need<QVButton>().Interactable = !isBlocked;
        m_image.Sprite = entry.LoadSprite();
        m_name.Content = StoreTexts.Title(entry);
        m_effect.Content = StoreTexts.BoosterEffect(m_type, isShort: true);
        m_spinner.Active = isBlocked;
        m_toggle.Object.Active = !isBlocked;
        m_toggle.Need<CanvasGroup>().Opacity = isChosen || MenuBoosters.GetNumberOfFreeSlotsStatic() > 0 ? 1 : OpacityWithoutRoom;
        m_countLabel.Content = $"x{(isChosen ? stock - 1 : stock)}";
        m_countLabel.Object.Parent!.Active = stock > 0 && !isBlocked;
        ShowMultiplier(m_multiplierValue, m_type);
        // The price of one that is packed stays in sight: it is still to be paid.
        string due = isChosen && stock == 0 ? PriceTag.PriceOf(entry, StoreUtils.EntryType.Player) : "";
        if (due != "")
            m_toggle.Write(due, m_tick, styles.Download);
        else if (isChosen)
            m_toggle.ShowWord("BOOSTERS_ADDED", m_tick, styles.Download);
        else if (stock > 0)
            m_toggle.ShowWord("BOOSTERS_ADD", null, styles.RealCurrency);
        else
            m_toggle.Show(entry);
    }

    /// <summary>The second half of a double press must not undo the first.</summary>
    public void Trigger_Toggle()
    {
        bool wasChosen = Boosters.IsBoosterSelected(m_type);
        MenuBoosters.Instance.Toggle(m_type);
        if (Boosters.IsBoosterSelected(m_type) != wasChosen)
            Need<TimeToRead>().Begin();
    }

    protected override void OnPointerDown(PointerEvent pointer) => Help.ShowHelpForBooster(this);

    protected override void OnPointerUp(PointerEvent pointer) => Help.HideBoosterHelp();
}
