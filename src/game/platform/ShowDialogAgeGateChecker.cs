namespace Farlane.Game;

/// <summary>Offers one feature's age restriction to the bindings of a page.</summary>
public sealed class ShowDialogAgeGateChecker : Component
{
    [Authored] AgeRestriction.RestrictedFeature m_ageGateFeature;

    public bool allowShow => !AgeRestriction.IsRestricted(m_ageGateFeature);
}
