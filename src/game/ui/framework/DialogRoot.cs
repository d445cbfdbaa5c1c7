namespace Farlane.Game;

/// <summary>A dialog: it lies above the pages, where the <see cref="DialogStack"/> puts it. docs/dialogs.md shows how to make one.</summary>
public class DialogRoot : UGUIRoot
{
    [Authored] protected AgeRestriction.RestrictedFeature m_ageGateFeature;

    /// <summary>The first active one shrinks the dialog away; the layouts wire the end of that to <see cref="Close"/>.</summary>
    [Authored] protected QVPop[] m_qvPopper = [];
    [Authored] protected bool m_backAllowed = true;

    /// <summary>What leaving without an answer means, for a dialog that does not override <see cref="OnBack"/>.</summary>
    [Authored] CallbackList m_onBack = new();

    /// <summary>It is on its way out and takes no more input.</summary>
    public bool IsDismissed { get; private set; }

    protected override void Start()
    {
        base.Start();
        DialogStack.Instance.RegisterDialogRoot(this);
    }

    public virtual bool CanShow() => !AgeRestriction.IsRestricted(m_ageGateFeature);

    public override void Show(object? parameters)
    {
        // Shown again while it shrinks: switching its parts off stops that, and it pops anew.
        if (IsDismissed)
            SetObjectsActive(false);
        IsDismissed = false;
        base.Show(parameters);
    }

    protected override void Step()
    {
        if (TakeBackKey())
            Cancel();
    }

    public void SetBack(bool backAllowed) => m_backAllowed = backAllowed;

    /// <summary>For the step of a dialog that decides by itself, in <see cref="OnBack"/>, whether the back key closes it.</summary>
    public void CheckBackUpdate()
    {
        if (TakeBackKey())
            OnBack();
    }

    public virtual void OnBack() => m_onBack.Run();

    /// <summary>Leaves without an answer: the X and the back key.</summary>
    public void Cancel()
    {
        OnBack();
        Dismiss();
    }

    /// <summary>Shrinks away and then closes. No second press reaches it meanwhile.</summary>
    public void Dismiss()
    {
        if (!IsShowing || IsDismissed)
            return;
        IsDismissed = true;
        SetRaycastersActive(false);
        StartRoutine(ShrinkAway());
    }

    /// <summary>Closes at once.</summary>
    public override void Close() => DialogStack.HideDialog(this);

    public override void Hide()
    {
        IsDismissed = false;
        base.Hide();
    }

    /// <summary>True when the key was released and is meant for this dialog: one stroke closes one dialog, and sounds like its X.</summary>
    bool TakeBackKey()
    {
        if (!IsShowing || IsDismissed || !m_backAllowed || !Utils.IsBackKeyReleased || DialogStack.ShowingDialog != Identifier)
            return false;
        Input.Use(Key.Escape);
        QVUIEffectManager.Instance?.PlayAudioClip(QVAudioTypes.Negative);
        return true;
    }

    IEnumerator ShrinkAway()
    {
        QVPop? popper = Array.Find(m_qvPopper, pop => pop.IsRunning);
        // A pop drops what is asked of it while it moves.
        while (IsDismissed && popper is { IsAnimating: true })
            yield return null;
        if (!IsDismissed)
            yield break;
        if (popper is null)
            Close();
        else
            popper.UnPop();
    }
}
