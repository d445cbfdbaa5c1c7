namespace Farlane.Game;

/// <summary>What bindings and executors share: they look at a source at the moment that content has chosen.</summary>
public abstract class PropertyWatcher : Component, INamesThings
{
    [Authored] protected MirnPropertyReference m_source = new();
    [Authored] protected UpdateCondition m_update = UpdateCondition.OnUpdate;

    public enum UpdateCondition
    {
        /// <summary>Once; then it switches itself off.</summary>
        OnStart,
        OnUpdate,
        OnLateUpdate,
        OnFixedUpdate,
        OnEnable,
    }

    public MirnPropertyReference source => m_source;

    /// <summary>Looks once.</summary>
    public abstract void UpdateTarget();

    public virtual string? FindWrongName() => m_source.FindWrongName();

    protected override void Start()
    {
        UpdateAt(UpdateCondition.OnStart);
        Enabled &= m_update != UpdateCondition.OnStart;
    }

    protected override void PhysicsStep() => UpdateAt(UpdateCondition.OnFixedUpdate);

    protected override void Step() => UpdateAt(UpdateCondition.OnUpdate);

    protected override void LateStep() => UpdateAt(UpdateCondition.OnLateUpdate);

    void UpdateAt(UpdateCondition moment)
    {
        if (m_update == moment)
            UpdateTarget();
    }
}
