namespace Farlane.Game;

/// <summary>A dialog: it lies above the pages, where the <see cref="DialogStack"/> puts it.</summary>
public class DialogRoot : UGUIRoot
{
    [Authored] protected AgeRestriction.RestrictedFeature m_ageGateFeature;

    /// <summary>The back key un-pops the first active one; content wires the end of that to <see cref="Close"/>.</summary>
    [Authored] protected QVPop[] m_qvPopper = [];
    [Authored] protected bool m_backAllowed = true;

    /// <summary>The back key was released, and it is meant for this dialog: one stroke closes one dialog.</summary>
    bool IsBackAsked => IsShowing && m_backAllowed && Utils.IsBackKeyReleased && DialogStack.ShowingDialog == Identifier;

    protected override void Start()
    {
        base.Start();
        DialogStack.Instance.RegisterDialogRoot(this);
    }

    public virtual bool CanShow() => !AgeRestriction.IsRestricted(m_ageGateFeature);

    protected override void Step()
    {
        if (IsBackAsked)
            Array.Find(m_qvPopper, pop => pop.Object.ActiveInHierarchy)?.UnPop();
    }

    public void SetBack(bool backAllowed) => m_backAllowed = backAllowed;

    /// <summary>For the step of a dialog that answers the back key itself, in <see cref="OnBack"/>.</summary>
    public void CheckBackUpdate()
    {
        if (!IsBackAsked)
            return;
        Input.Use(Key.Escape);
        OnBack();
    }

    public virtual void OnBack()
    {
    }

    public override void Close() => DialogStack.HideDialog(this);
}
