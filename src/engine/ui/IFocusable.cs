namespace Farlane.Engine;

/// <summary>A page component that keys can reach: arrows and Tab bring the <see cref="Focus"/> to it, Enter presses it.</summary>
public interface IFocusable
{
    bool CanTakeFocus { get; }

    /// <summary>It answers Enter and may steer while the focus is nowhere to be seen.</summary>
    bool IsMain { get; }

    /// <summary>A press spends something.</summary>
    bool Costs => false;

    /// <summary>Only Enter presses it, and only once the focus is seen on it: a key that was struck for something else does not.</summary>
    bool NeedsFocus => false;

    void Submit();

    /// <summary>An arrow was pressed while it has the focus. True when it has used it, so that the focus stays.</summary>
    bool Steer(Vector2 direction);
}
