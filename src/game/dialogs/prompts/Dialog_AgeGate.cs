namespace Farlane.Game;

/// <summary>The question for the player's age. At the first start it has to be answered; opened from the options it can be closed.</summary>
public sealed class Dialog_AgeGate : MonoSingleton<Dialog_AgeGate>
{
    const int GiftOfEachBooster = 3;

    static readonly PowerUps.Type[] m_powerupsToReward =
    [
        PowerUps.Type.Booster_SpringBonus,
        PowerUps.Type.Booster_EnemyComboBonus,
        PowerUps.Type.Booster_RingStreakBonus,
        PowerUps.Type.Booster_ScoreMultiplier,
        PowerUps.Type.Booster_GoldenEnemy,
    ];

    static bool m_isOptionsScreenAgeGate;
    static bool m_powerupsRewarded;

    [Authored] SceneObject m_btnClose = null!;
    [Authored] SceneObject? m_BackNotify;
    [Authored] SceneObject? m_GenderField;
    [Authored] bool m_enableGenderField;
    [Authored] NumberPad m_numpadEntry = null!;
    [Authored] DialogRoot m_ourRoot = null!;

    Gender m_gender;

    public enum Gender
    {
        None,
        Female,
        Male,
    }

    public static bool IsOnDialogStack { get; private set; }

    public bool IsFemale => m_gender == Gender.Female;
    public bool IsMale => m_gender == Gender.Male;

    public static void Display(bool allowAndroidBackButton)
    {
        if (IsOnDialogStack)
            return;
        m_isOptionsScreenAgeGate = allowAndroidBackButton;
        IsOnDialogStack = DialogStack.ShowDialog("Age Gate Dialog") is not null;
        GameAnalytics.Instance.AgeGateDialogShown("Age Keypad Entry");
        if (!PropertyStore.filePreviouslyExisted && !m_powerupsRewarded)
            GiveWelcomeGift();
    }

    public void AgeKeypad_ContinuePressed()
    {
        if (m_numpadEntry.GetCurrentValue <= 0)
            return;
        AgeGateController.Instance.PlayerConfirm_Age(m_numpadEntry.GetCurrentValue, m_gender.ToString());
        if (m_isOptionsScreenAgeGate)
        {
            DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.AgeChanged);
            return;
        }
        GameAnalytics.Instance.StartSession();
        EventDispatch.GenerateEvent("AgeConfirmed");
    }

    public void GenderFemale_Pressed() => m_gender = IsFemale ? Gender.None : Gender.Female;

    public void GenderMale_Pressed() => m_gender = IsMale ? Gender.None : Gender.Male;

    public void OnBack() => m_BackNotify?.Active = !m_BackNotify.Active;

    protected override void OnEnabled()
    {
        m_btnClose.Active = m_isOptionsScreenAgeGate;
        m_BackNotify?.Active = false;
        m_GenderField?.Active = m_enableGenderField;
        m_ourRoot.SetBack(m_isOptionsScreenAgeGate);
    }

    protected override void Step()
    {
        if (!m_isOptionsScreenAgeGate && Utils.IsBackKeyReleased)
            OnBack();
    }

    static void GiveWelcomeGift()
    {
        m_powerupsRewarded = true;
        foreach (PowerUps.Type booster in m_powerupsToReward)
            PowerUpsInventory.ModifyPowerUpStock(booster, Carousel.FrontCharacter, GiftOfEachBooster, false);
    }

    void DialogPushed() => IsOnDialogStack = true;

    void DialogPopped()
    {
        IsOnDialogStack = false;
        EventDispatch.GenerateEvent("PlayerDeclaredAge");
    }
}
