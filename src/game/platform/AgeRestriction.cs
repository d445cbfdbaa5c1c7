/*
 * Answers whether a feature is withheld, from one overall status that AgeGateController sets and a
 * list with a flag for each feature, which the server can change. IsRestricted is static and also
 * answers while no instance exists: the status then counts as active and the list as empty, so
 * everything but None is withheld.
 */
namespace Farlane.Game;

/// <summary>What is withheld from a player who is too young, or whose age is not known.</summary>
public sealed class AgeRestriction : MonoSingleton<AgeRestriction>
{
    const string AgeGateRoot = "age_gate_restrictions";

    [Authored] List<Restriction> m_restrictionList = [];

    /// <summary>
    /// Starts as true, so that features are withheld until the age has been evaluated.
    /// </summary>
    bool m_ageRestrictionActive = true;

    public enum RestrictedFeature
    {
        None,
        Facebook,
        IAP__NOT_IN_USE,
        Adverts,
        PushNotif,
        Kamcord,
        Propeller,
        GameCenter,
        GooglePlay,
        Twitter,
        Rewarded,
    }

    public static bool RestrictionsActive => !Instance.Exists || Instance.m_ageRestrictionActive;

    public static string DEV_GetStatus
        => RestrictionsActive ? $"RESTRICTED ({Restrictions.Count(entry => entry.restrictIfAgeBlocked)}/{Restrictions.Count})" : "unrestricted";

    static List<Restriction> Restrictions => Instance.Exists ? Instance.m_restrictionList : [];

    /// <summary>
    /// None and Facebook are settled without looking at the age; the rest need both an active
    /// status and a flag that withholds them.
    /// </summary>
    public static bool IsRestricted(RestrictedFeature feature) => feature switch
    {
        RestrictedFeature.None => false,
        RestrictedFeature.Facebook => true,
        _ => RestrictionsActive && IsWithheldFromChildren(feature),
    };

    public void SetAgeRestrictionStatus(bool restrictionsEnabled) => m_ageRestrictionActive = restrictionsEnabled;

    public void UpdateRestrictionListFromFeatureState()
    {
        if (!FeatureState.Valid)
            return;
        foreach (Restriction entry in m_restrictionList)
        {
            // An entry that the server's flags leave out becomes withheld, whatever was authored
            // for it.
            entry.restrictIfAgeBlocked = FeatureState.GetBoolWithDefault(true, AgeGateRoot, entry.restrictId);
            Log.Info($"Age Restriction \"{entry.restrictId}\" state is : {entry.restrictIfAgeBlocked}");
        }
    }

    static bool IsWithheldFromChildren(RestrictedFeature feature)
    {
        // The first entry for the feature decides, and a feature without an entry is withheld.
        foreach (Restriction entry in Restrictions)
            if (entry.feature == feature)
                return entry.restrictIfAgeBlocked;
        return true;
    }

    public sealed class Restriction
    {
        [Authored] public RestrictedFeature feature;

        /// <summary>Its key in the server's flags.</summary>
        [Authored] public string restrictId = "";

        [Authored] public bool restrictIfAgeBlocked = true;
    }
}
