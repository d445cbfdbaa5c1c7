namespace Farlane.Game;

/// <summary>Lets a page that has changed its fields make the bindings below look at them.</summary>
public sealed class RefreshMirnPropertyBindings : Component
{
    [Authored] RefreshScript m_refresh = RefreshScript.MirnPropertyBinding | RefreshScript.ExecuteOnBool | RefreshScript.ExecuteOnState;

    [Flags]
    public enum RefreshScript
    {
        MirnPropertyBinding = 1,
        ExecuteOnBool = 2,
        ExecuteOnState = 4,
    }

    public void Refresh()
    {
        Refresh<MirnPropertyBinding>(RefreshScript.MirnPropertyBinding);
        Refresh<ExecuteOnBoolValue>(RefreshScript.ExecuteOnBool);
        Refresh<ExecuteOnStateValue>(RefreshScript.ExecuteOnState);
    }

    void Refresh<T>(RefreshScript kind) where T : PropertyWatcher
    {
        if ((m_refresh & kind) == 0)
            return;
        foreach (T watcher in Object.GetAll<T>(Reach.Children))
            watcher.UpdateTarget();
    }
}
