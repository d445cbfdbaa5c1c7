namespace Farlane.Game;

/// <summary>How the road changes while a Wockle runs, as the server wants it.</summary>
public sealed class WockleParameters : MonoSingleton<WockleParameters>
{
    public const string WockleContentSet = "wockle_content_set", MsWockleContentSet = "mswockle_content_set";

    float m_dropFrequencyPercent;
    float m_dashFillAmountPercent;
    float m_baseSeparationMultiplier;
    float m_baseChanceMultiplier;

    public bool IsWockleContent => ContentRequirements.ActiveContentSetID is WockleContentSet or MsWockleContentSet;

    public bool ShouldDropZestule() => IsWockleContent && Chance.Share * 100 < m_dropFrequencyPercent;

    /// <summary>The share of the dash meter that a Zestule fills.</summary>
    public float GetDashFillAmount() => IsWockleContent ? m_dashFillAmountPercent / 100 : 0;

    public float GetBaseSeparationMultiplier() => IsWockleContent ? m_baseSeparationMultiplier : 1;

    public float GetBaseChanceMultiplier() => IsWockleContent ? m_baseChanceMultiplier : 1;

    protected override void Start() => EventDispatch.RegisterInterest("FeatureStateReady", this);

    static float Read(string key, float defaultValue) => FeatureState.GetFloatWithDefault(defaultValue, "wockle_parameters", key);

    void Event_FeatureStateReady()
    {
        m_dropFrequencyPercent = Read("zestule_drop_frequency_percent", 50);
        m_dashFillAmountPercent = Read("zestule_bar_fill_percent", 100);
        m_baseSeparationMultiplier = Read("zestule_base_separation_multiplier", 0.2f);
        m_baseChanceMultiplier = Read("zestule_base_chance_multiplier", 2);
    }
}
