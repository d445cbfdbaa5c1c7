namespace Farlane.Game;

/// <summary>Runs the callbacks of the member that an enumeration has changed to.</summary>
public sealed class ExecuteOnStateValue : PropertyWatcher
{
    /// <summary>A list for each member, in the order of their values.</summary>
    [Authored] CallbackList[] m_onState = [];

    /// <summary>Before that of any member.</summary>
    [Authored] CallbackList m_onExecuteState = new();
    [Authored] bool m_forceUpdateOnEnable;

    object? m_currentValue;

    public override void UpdateTarget()
    {
        if (!source.Read(ref m_currentValue) || m_currentValue is not Enum state)
            return;
        int index = Array.IndexOf(Enum.GetValues(state.GetType()), state);
        if (m_onState.ElementAtOrDefault(index) is not { } callbacks)
            return;
        m_onExecuteState.Run();
        callbacks.Run();
    }

    protected override void OnEnabled()
    {
        if (m_update == UpdateCondition.OnEnable || m_forceUpdateOnEnable)
            UpdateTarget();
    }
}
