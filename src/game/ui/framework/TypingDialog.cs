namespace Farlane.Game;

/// <summary>A dialog around one text field, which has the focus from the start. Enter confirms and Escape leaves, each at the first stroke.</summary>
public abstract class TypingDialog : DialogRoot
{
    [Authored] protected TextField Field { get; set; } = null!;

    protected override void Start()
    {
        base.Start();
        Field.OnEnter.Add(Confirm);
        Field.OnEnter.Add(TypeOn);
        DialogStack.OnDialogClosed += _ => TypeOn();
    }

    protected override void Step()
    {
        // Else the field would take the stroke to stop the typing.
        if (Input.IsPressed(Key.Escape) && Focus.Selected == Field.Object)
            Focus.Select(null);
        base.Step();
    }

    public abstract void Confirm();

    // Only now: in the frame of its opening the dialog is not on the screen yet, and would lose the focus.
    protected void DialogPushed() => Focus.Select(Field.Object);

    /// <summary>What was refused is to be mended.</summary>
    protected virtual void GoOnTyping() => Field.TypeOn();

    /// <summary>Enter ends the typing, and so does a message above the dialog.</summary>
    void TypeOn()
    {
        if (IsShowing && !IsDismissed && DialogStack.Top == this)
            GoOnTyping();
    }
}
