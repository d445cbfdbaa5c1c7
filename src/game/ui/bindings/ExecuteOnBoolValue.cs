namespace Farlane.Game;

/// <summary>Runs one of two lists of callbacks when a flag has changed, and once after each enabling.</summary>
public sealed class ExecuteOnBoolValue : PropertyWatcher
{
    [Authored] CallbackList m_onTrue = new();
    [Authored] CallbackList m_onFalse = new();
    [Authored] bool m_forceUpdateOnEnable;

    object? m_currentValue;

    public override void UpdateTarget()
    {
        if (source.Read(ref m_currentValue) && m_currentValue is bool isTrue)
            (isTrue ? m_onTrue : m_onFalse).Run();
    }

    protected override void OnEnabled()
    {
        m_currentValue = null;
        if (m_update == UpdateCondition.OnEnable || m_forceUpdateOnEnable)
            UpdateTarget();
    }
}
