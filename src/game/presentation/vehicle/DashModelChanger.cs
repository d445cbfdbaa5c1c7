namespace Farlane.Game;

/// <summary>Gives a thing on the road another look while the runner dashes.</summary>
public sealed class DashModelChanger : Component
{
    [Authored] SceneObject m_standardModel = null!;
    [Authored] SceneObject m_dashModel = null!;

    bool m_isVisible = true;
    Material? m_defaultMaterial;

    /// <summary>False hides both looks, until it is next enabled.</summary>
    public bool IsVisible
    {
        get => m_isVisible;
        set
        {
            Log.Info(value ? "IsVisible: True" : "IsVisible: False");
            m_isVisible = value;
            SetVisualState(IsDashing);
        }
    }

    static bool IsDashing => DashMeter.Instance is { IsDashing: true };

    public void SetGolden(bool isGolden, Material? goldenMaterial)
    {
        foreach (MeshRenderer renderer in m_dashModel.GetAll<MeshRenderer>(Reach.AllChildren))
            renderer.SharedMaterial = isGolden ? goldenMaterial : m_defaultMaterial;
    }

    protected override void Wake() => m_defaultMaterial = m_dashModel.Get<MeshRenderer>(Reach.AllChildren)?.SharedMaterial;

    protected override void OnEnabled()
    {
        m_isVisible = true;
        SetVisualState(IsDashing);
    }

    protected override void Start()
    {
        EventDispatch.RegisterInterest("OnDashMeterTriggered", this);
        EventDispatch.RegisterInterest("OnDashFinished", this);
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_OnDashMeterTriggered(bool enabled)
    {
        if (enabled)
            SetVisualState(isDashing: true);
    }

    void Event_OnDashFinished() => SetVisualState(isDashing: false);

    void SetVisualState(bool isDashing)
    {
        m_standardModel.Active = m_isVisible && !isDashing;
        m_dashModel.Active = m_isVisible && isDashing;
    }
}
