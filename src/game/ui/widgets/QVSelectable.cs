namespace Farlane.Game;

/// <summary>Something to press: it makes one state of what pointers, focus and the canvas groups above it tell.</summary>
public class QVSelectable : PageComponent
{
    [Authored] bool m_interactable = true;
    [Authored] Transform? m_targetTransform;

    bool m_groupsAllowInteraction = true;

    public enum SelectionState
    {
        Normal,
        Highlighted,
        Pressed,
        Disabled,
    }

    /// <summary>Its own switch; see <see cref="IsInteractable"/>.</summary>
    public bool Interactable
    {
        get => m_interactable;
        set => Change(ref m_interactable, value);
    }

    /// <summary>What is scaled when it is pressed.</summary>
    public Transform TargetTransform
    {
        get => m_targetTransform ?? Transform;
        set => Change(ref m_targetTransform, value);
    }

    public SelectionState CurrentSelectionState { get; private set; }
    public SelectionState PreviousSelectionState { get; private set; }

    protected bool IsPointerInside { get; private set; }
    protected bool IsPointerDown { get; private set; }
    protected bool HasSelection { get; private set; }

    public virtual bool IsInteractable() => m_groupsAllowInteraction && m_interactable;

    public virtual void Select() => Focus.Select(Object);

    protected override void OnEnabled()
    {
        m_groupsAllowInteraction = CanvasGroup.Allows(Object);
        HasSelection = Focus.Selected == Object;
        // One that was switched off as disabled still has to be told that it is not any more.
        if (CurrentSelectionState != SelectionState.Disabled)
            CurrentSelectionState = HasSelection ? SelectionState.Highlighted : SelectionState.Normal;
        PreviousSelectionState = SelectionState.Normal;
        Transition(instant: true);
    }

    protected override void OnGroupChanged() => Change(ref m_groupsAllowInteraction, CanvasGroup.Allows(Object));

    protected override void OnPointerEnter(PointerEvent pointer)
    {
        IsPointerInside = true;
        Evaluate(pointer);
    }

    protected override void OnPointerExit(PointerEvent pointer)
    {
        IsPointerInside = false;
        Evaluate(pointer);
    }

    protected override void OnPointerDown(PointerEvent pointer)
    {
        if (!pointer.IsPrimary)
            return;
        if (IsInteractable())
            Select();
        IsPointerDown = true;
        Evaluate(pointer);
    }

    protected override void OnPointerUp(PointerEvent pointer)
    {
        if (!pointer.IsPrimary)
            return;
        IsPointerDown = false;
        Evaluate(pointer);
    }

    protected override void OnSelected()
    {
        HasSelection = true;
        Evaluate(null);
    }

    protected override void OnDeselected()
    {
        HasSelection = false;
        Evaluate(null);
    }

    protected override void OnDisabled() => InstantClearState();

    protected virtual void InstantClearState() => (HasSelection, IsPointerInside, IsPointerDown) = (false, false, false);

    protected virtual void DoStateTransition(SelectionState state, bool instant)
    {
    }

    protected void Evaluate(PointerEvent? pointer)
    {
        if (!IsRunning)
            return;
        PreviousSelectionState = CurrentSelectionState;
        if (IsPointerInside && IsPointerDown)
            CurrentSelectionState = SelectionState.Pressed;
        else
            CurrentSelectionState = IsHighlighted(pointer) ? SelectionState.Highlighted : SelectionState.Normal;
        Transition(instant: false);
    }

    bool IsHighlighted(PointerEvent? pointer)
    {
        if (HasSelection)
            return true;
        if (pointer is null)
            return IsPointerInside;
        bool wentDownHere = pointer.Pressed == Object;
        return IsPointerDown ? wentDownHere : IsPointerInside && (wentDownHere || pointer.Pressed is null);
    }

    void Transition(bool instant)
    {
        if (!IsInteractable())
            CurrentSelectionState = SelectionState.Disabled;
        else if (CurrentSelectionState == SelectionState.Disabled)
            (PreviousSelectionState, CurrentSelectionState) = (SelectionState.Disabled, SelectionState.Normal);
        DoStateTransition(CurrentSelectionState, instant);
    }

    void Change<T>(ref T held, T value)
    {
        if (EqualityComparer<T>.Default.Equals(held, value))
            return;
        held = value;
        if (IsRunning)
            Transition(instant: false);
    }
}
