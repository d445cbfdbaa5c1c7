/*
 * Holds the declared age and gender and turns them, with the server's flags, into one status that
 * is pushed to AgeRestriction. Start registers for three events: loaded game data restores the
 * stored answer, a ready feature state replaces the limits, and the end of asset loading opens the
 * dialog if an answer is still needed. PlayerConfirm_Age takes a new answer, applies it, saves it
 * and then tells the listeners. Because the status is pushed, SetAgeRestrictions must run after
 * each change to the answer or the limits.
 */
namespace Farlane.Game;

/// <summary>Asks the player's age once, remembers it, and decides from it whether <see cref="AgeRestriction"/> is in force.</summary>
public sealed class AgeGateController : MonoSingleton<AgeGateController>
{
    public const string c_prop_declaredOldEnough = "AGE_GATE_DECLARED_OLD_ENOUGH";
    public const string c_prop_userAge = "AGE_GATE_USER_AGE";
    public const string c_prop_userGender = "AGE_GATE_USER_GENDER";
    public const string c_prop_timeOfDeclaration = "AGE_GATE_DECLARATION_TIME";

    const string c_featurestate_lson_root = "age_gating";
    const string NoGender = "None";
    /// <summary>
    /// NoAge fails both the test for a valid age and the usual requirement of 16, so an unknown age
    /// counts as too young.
    /// </summary>
    const int NoAge = -1, UsualAgeRequirement = 16, UsualCooldownMins = 120;

    int m_ageRequirement = UsualAgeRequirement;
    float m_cooldownTimeMins = UsualCooldownMins;
    bool m_userPreviouslyAnswered;
    DateTime m_userTimeOfDeclaration;

    public event Action<int>? onAgeChanged;

    public bool AgeGatingEnabled { get; private set; } = true;
    public int UserAge { get; private set; } = NoAge;
    public string UserGender { get; private set; } = NoGender;
    public bool UserHasEnteredAValidAge => m_userPreviouslyAnswered && UserAge > 0;
    public bool UserIsOldEnough => UserAge >= m_ageRequirement;

    /// <summary>The age was given too recently to be changed in the options. A clock that ran ahead may have dated it, so either way.</summary>
    public bool CooldownIsActive => Math.Abs((Time.UtcNow.ToLocalTime() - m_userTimeOfDeclaration).TotalMinutes) < m_cooldownTimeMins;

    /// <summary>
    /// Turns negative once the cooldown has run out: declared at 12:00 with 120 minutes, it is 30
    /// minutes at 13:30 and minus 10 at 14:10.
    /// </summary>
    public TimeSpan CooldownLeft => m_userTimeOfDeclaration.AddMinutes(m_cooldownTimeMins) - Time.UtcNow.ToLocalTime();

    public void PlayerConfirm_Age(int age, string newGender)
    {
        // The four fields are set first, because the restrictions and the save below read them.
        UserAge = age;
        UserGender = newGender;
        m_userPreviouslyAnswered = true;
        m_userTimeOfDeclaration = Time.UtcNow.ToLocalTime();
        GameAnalytics.Instance.AgeGateDataSubmitted();
        SetAgeRestrictions();
        SaveAgeDeclaration();
        // Comes last, so listeners find the new restrictions already applied.
        onAgeChanged?.Invoke(age);
    }

    public void ShowAgeGateDialogNow()
        => ParentalGateController.Instance.CheckRequestSetAge(ShowDialogIfNeeded, showFromOptionsMenu: true, allPlatform: true);

    public void ShowDialogIfNeeded(bool showFromOptionsMenu)
    {
        if (AgeGatingEnabled && (showFromOptionsMenu || !UserHasEnteredAValidAge))
            Dialog_AgeGate.Display(showFromOptionsMenu);
    }

    /// <summary>
    /// Lifted when gating is off or a valid age reaches the requirement: with 16 required, 16 lifts
    /// it, while 15 or no answer keeps it.
    /// </summary>
    public void SetAgeRestrictions()
        => AgeRestriction.Instance.SetAgeRestrictionStatus(AgeGatingEnabled && !(UserHasEnteredAValidAge && UserIsOldEnough));

    public void SaveAgeDeclaration()
    {
        // Before a save game is loaded nothing is written, and the answer lives only in the
        // fields.
        if (!PropertyStore.IsSaveGameLoaded())
            return;
        PropertyStore.Store(c_prop_declaredOldEnough, m_userPreviouslyAnswered);
        PropertyStore.Store(c_prop_userAge, UserAge);
        PropertyStore.Store(c_prop_userGender, UserGender);
        PropertyStore.Store(c_prop_timeOfDeclaration, m_userTimeOfDeclaration);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        Community.ReSyncData();
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("FeatureStateReady", this);
        LoadEvent.RegisterInterest(this);
        EventDispatch.RegisterInterest("OnAllAssetsLoaded", this);
    }

    void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        // The presence of the key counts, not the value stored under it.
        m_userPreviouslyAnswered = activeProperties.DoesPropertyExist(c_prop_declaredOldEnough);
        UserAge = activeProperties.GetIntWithDefault(c_prop_userAge, NoAge);
        UserGender = activeProperties.GetStringWithDefault(c_prop_userGender, NoGender);
        // With no stored time on a fresh start, the field keeps the DateTime default in year 1, so
        // no cooldown is active.
        if (activeProperties.DoesPropertyExist(c_prop_timeOfDeclaration))
            m_userTimeOfDeclaration = activeProperties.GetDateTime(c_prop_timeOfDeclaration);
        SetAgeRestrictions();
    }

    void Event_FeatureStateReady()
    {
        if (!FeatureState.Valid)
            return;
        AgeGatingEnabled = FeatureState.GetBoolWithDefault(true, c_featurestate_lson_root, "enabled");
        m_ageRequirement = FeatureState.GetIntWithDefault(UsualAgeRequirement, c_featurestate_lson_root, "age_requirement");
        m_cooldownTimeMins = FeatureState.GetIntWithDefault(UsualCooldownMins, c_featurestate_lson_root, "cooldown_mins");
        AgeRestriction.Instance.UpdateRestrictionListFromFeatureState();
        SetAgeRestrictions();
    }

    void Event_OnAllAssetsLoaded() => ShowDialogIfNeeded(showFromOptionsMenu: false);
}
