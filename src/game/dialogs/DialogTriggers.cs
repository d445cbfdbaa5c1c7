namespace Farlane.Game;

/// <summary>Button handlers that any dialog may bind.</summary>
public sealed class DialogTriggers : MonoSingleton<DialogTriggers>
{
    bool m_finishedOpening;

    public void Trigger_HideDialog(object? callerObject = null) => DialogStack.HideDialog();

    /// <summary>Bound to both ends of a dialog's animation: only the second call, at its closing, takes effect.</summary>
    public void Trigger_FillBoosters(object? callerObject = null)
    {
        if (m_finishedOpening)
            MenuBoosters.s_FillBoosters = true;
        m_finishedOpening = !m_finishedOpening;
    }
}
