namespace Farlane.Game;

/// <summary>The page on which a courier is chosen and the courier's power-ups are upgraded.</summary>
public sealed class MenuCharacterUpgrades : MenuStore
{
    public const string NewCharacterAvailableFTUETooltip = "FTUE Character Available Tooltip";

    /// <summary>Each button loads a portrait; all of them at once would hold up the page.</summary>
    const int NewButtonsPerFrame = 3;

    [Authored] SceneObject m_characterButtonTemplate = null!;

    /// <summary>One row: the couriers that the player owns, the divider, the others.</summary>
    [Authored] SceneObject m_characterRow = null!;
    [Authored] SceneObject m_lockedDivider = null!;
    [Authored] Text m_line = null!;
    [Authored] Text m_unlockedCount = null!;
    [Authored] Image m_power = null!;
    [Authored] Text m_powerLabel = null!;
    [Authored] CharacterUpgradesList m_upgrades = null!;
    [Authored] string m_unlockedLocalisationKey = "MENU_CHARACTERS_COLLECTED";

    // Read by bindings.
    public bool m_characterIsMaxxed;
    public bool m_characterAvailableTooltip;

    readonly Dictionary<Characters.Type, CharacterUpgradesCharacterButton> m_characterButtons = [];
    bool m_wasVideoAdAvailable;
    bool m_displayNeedsRefresh;
    bool m_areButtonsMissing;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static MenuCharacterUpgrades Instance { get; private set; } = null!;

    static IEnumerable<Characters.Type> Shown
        => Characters.KLDCharacter.Where(courier => Carousel.ShouldCharacterShowOnCarousel((int)courier));

    public static bool CanBeBought(Characters.Type courier)
        => StoreContent.GetStoreEntryForCharacter(courier) is { } entry && StoreUtils.IsAffordable(entry, courier);

    public static Sprite? GetCharacterFullImage(Characters.Type character) => Assets.Find<Sprite>($"portraits/{character}");

    public override IEnumerator Preload()
    {
        ShowCharacter(Characters.Type.Kestro);
        do
            ArrangeButtons();
        while (m_areButtonsMissing);
        return base.Preload();
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        GameAnalytics.SetAdPosition(GameAnalytics.AdPosition.CharacterUpgrades);
        StoreChanges.Add(AskForRefresh);
        RefreshDisplay();
    }

    public override void Hide()
    {
        StoreChanges.Remove(AskForRefresh);
        NotificationManager.MarkNotificationAsViewed(StoreContent.EntryType.Upgrade);
        base.Hide();
    }

    public void CharacterSelected(Characters.Type character)
    {
        if (CharacterState.CharacterUnlocked(character))
        {
            Carousel.FrontCharacter = character;
            AudioControl.Instance.PickingCharacterVoice(character);
            return;
        }
        Dialog_LockedCharacter.Display(character, Dialog_LockedCharacter.eDialogType.locked);
        if (m_characterAvailableTooltip)
            NotificationManager.MarkNotificationAsViewed(NewCharacterAvailableFTUETooltip);
        m_characterAvailableTooltip = false;
    }

    public void RefreshDisplay()
    {
        MenuTriggers.PutOwnedCharacterInFront();
        m_displayNeedsRefresh = false;
        m_wasVideoAdAvailable = StoreUtils.IsVideoAdAvailable();
        StorePopulator.MarkRewardedVideoUpgrades();
        m_characterAvailableTooltip = !NotificationManager.IsNotificationMarked(NewCharacterAvailableFTUETooltip) && Shown.Any(CanBeBought);
        ShowCharacter(Carousel.FrontCharacter);
        ArrangeButtons();
        foreach (CharacterUpgradesCharacterButton button in m_characterButtons.Values)
            button.Refresh();
    }

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted", "RefreshCarousel");
        JXAdsCallbacks.onRewardedVideoReceivedRewardEvent += OnRewardedVideoReceivedReward;
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        if (m_displayNeedsRefresh || m_wasVideoAdAvailable != StoreUtils.IsVideoAdAvailable())
            RefreshDisplay();
        else if (m_areButtonsMissing)
            ArrangeButtons();
    }

    /// <summary>A video that was skipped, or never came, leaves the upgrade free.</summary>
    static void OnRewardedVideoReceivedReward(JXAds.SDKNetwork network, JXAds.AdType advertType, bool success, string? rewardID)
    {
        if (success && StoreContent.GetStoreEntry(rewardID) is { m_type: StoreContent.EntryType.Upgrade } upgrade)
            StorePopulator.ConsumeRewardedVideoUpgrade(upgrade);
    }

    void AskForRefresh() => m_displayNeedsRefresh = true;

    void ShowCharacter(Characters.Type front)
    {
        (int levels, int most) = CharacterUpgradesCharacterButton.LevelsOf(front);
        m_characterIsMaxxed = levels >= most;
        m_power.Fill = (float)levels / most;
        string reached = m_characterIsMaxxed ? QVLanguage.Strings.GetString("MULTIPLIER_MAX") : $"{levels}/{most}";
        m_powerLabel.Content = $"{QVLanguage.Strings.GetString("STORE_UPGRADES_TITLE")} {reached}";
        m_line.Id = $"CHARACTER_{front}_LINE".ToUpperInvariant();
        m_unlockedCount.Content = QVLanguage.Strings.Format(m_unlockedLocalisationKey, Shown.Count(CharacterState.CharacterUnlocked), Shown.Count());
        m_upgrades.Show(front);
    }

    void ArrangeButtons()
    {
        Characters.Type[] order =
            [.. Shown.Where(CharacterState.CharacterUnlocked), .. Shown.Where(courier => !CharacterState.CharacterUnlocked(courier))];
        foreach (Characters.Type courier in order.Except(m_characterButtons.Keys).Take(NewButtonsPerFrame).ToArray())
            AddButton(courier);
        m_areButtonsMissing = !order.All(m_characterButtons.ContainsKey);
        foreach ((Characters.Type courier, CharacterUpgradesCharacterButton button) in m_characterButtons)
            button.Object.Active = order.Contains(courier);

        Characters.Type[] placed = [.. order.Where(m_characterButtons.ContainsKey)];
        m_lockedDivider.Place = m_characterRow.Children.Count - 1;
        for (int place = 0; place < placed.Length; place++)
            m_characterButtons[placed[place]].Object.Place = place;
        m_lockedDivider.Place = placed.Count(CharacterState.CharacterUnlocked);
        m_lockedDivider.Active = !placed.All(CharacterState.CharacterUnlocked);
    }

    void AddButton(Characters.Type courier)
    {
        SceneObject button = m_characterButtonTemplate.Copy(m_characterRow);
        button.Name = $"{courier}";
        m_characterButtons[courier] = button.Need<CharacterUpgradesCharacterButton>();
        m_characterButtons[courier].SetCharacter(courier, CharacterContentManager.GetUISprite(courier));
    }

    void Event_RefreshCarousel() => AskForRefresh();

    void Event_OnStorePurchaseCompleted(StoreContent.StoreEntry? entry, StorePurchases.Result result)
    {
        if (result == StorePurchases.Result.Success && entry is { m_type: StoreContent.EntryType.Character })
            Carousel.FrontCharacter = entry.m_character;
    }
}
