/*
 * Shows one courier, either as an offer or as a welcome. Display is the way in: it redraws the
 * dialog where it stands, opens it at once for an offer, or queues it for a welcome. Each path
 * ends in SetInit, which sets the entry that sharing and the purchase event rely on later. Wake
 * has to run before Display can open anything, since it stores the Instance.
 */
using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Presents a courier: with the price while locked, with a welcome once the player's.</summary>
public sealed class Dialog_LockedCharacter : DialogRoot
{
    [Authored] Text m_nameHeaderText = null!;
    [Authored] Text m_readyToDashText = null!;
    [Authored] Image m_characterImage = null!;
    [Authored] StoreMonitor m_costButton = null!;
    [Authored] ShareButton m_share = null!;
    [Authored] CharacterUpgradesList m_upgrades = null!;
    [Authored] QVPop m_portraitPop = null!;
    [Authored] ParticleSystem m_confetti = null!;
    [Authored] SceneObject[] m_whileLocked = [];
    [Authored] SceneObject[] m_whenUnlocked = [];

    /// <summary>
    /// Null until the first SetInit, and kept after the dialog closes, so ShareSocial may only be
    /// called once a courier has been presented.
    /// </summary>
    StoreEntry? m_activeDisplay;

    public enum eDialogType
    {
        locked = 1,
        unlocked = 2,
    }

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static Dialog_LockedCharacter Instance { get; private set; } = null!;

    public eDialogType dialogType { get; private set; }

    /// <summary>A welcome waits for its turn, unless the dialog is just offering that courier.</summary>
    public static void Display(Characters.Type character, eDialogType type)
    {
        bool isOffered = Instance is { IsShowing: true, IsDismissed: false } && Instance.m_activeDisplay?.m_character == character;
        // A courier bought from this very dialog turns from offer to welcome in place, without a
        // second dialog. One that is already dismissed does not count, because it is on its way
        // out.
        if (isOffered)
            Instance.SetInit(character, type);
        else if (type == eDialogType.locked)
            Open();
        else
            DialogQueue.Add(Open);

        void Open()
        {
            // Looked up when the dialog opens, which for a queued welcome may be well after
            // Display was called. A courier without an entry opens nothing, and SetInit relies on
            // that when it takes the entry as present.
            if (GetStoreEntryForCharacter(character) is null)
                return;
            DialogStack.ShowDialog("Locked Character Dialog");
            Instance.SetInit(character, type);
        }
    }

    public void ShareSocial() => m_share.ShareCharacter(m_activeDisplay!.m_character);

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
        EventDispatch.RegisterInterests(this, "OnStorePurchaseCompleted");
    }

    /// <summary>Whoever has yet to be fetched is not ready to run without a connection.</summary>
    static string WelcomeOf(Characters.Type character)
        => Internet.ConnectionAvailable() || !CharacterContentManager.GetIsDownloadRequired(character)
            ? "MENU_CHARACTER_READY_TO_DASH"
            : "REWARD_CHARACTER";

    void SetInit(Characters.Type character, eDialogType type)
    {
        dialogType = type;
        m_activeDisplay = GetStoreEntryForCharacter(character)!;
        bool isLocked = type == eDialogType.locked;
        string name = StoreTexts.Title(m_activeDisplay);
        m_nameHeaderText.Content = name;
        m_readyToDashText.Content = isLocked ? StoreTexts.Description(m_activeDisplay) : QVLanguage.Strings.Format(WelcomeOf(character), name);
        m_characterImage.Sprite = MenuCharacterUpgrades.GetCharacterFullImage(character);
        m_costButton.EntryID = m_activeDisplay.m_identifier;
        m_upgrades.Show(character);
        foreach (SceneObject part in m_whileLocked)
            part.Active = isLocked;
        foreach (SceneObject part in m_whenUnlocked)
            part.Active = !isLocked;
        if (!isLocked)
            ForceUnlockAnimation();
    }

    void ForceUnlockAnimation()
    {
        m_portraitPop.Pop();
        m_confetti.Play();
    }

    void Event_OnStorePurchaseCompleted(StoreEntry? thisEntry, StorePurchases.Result result)
    {
        // Success leaves the dialog open, and so does the failure of some other entry. Without the
        // null check, a failure that names no entry would match the empty m_activeDisplay before
        // anything has been shown.
        if (result == StorePurchases.Result.Fail && thisEntry is not null && thisEntry == m_activeDisplay)
            Close();
    }
}
