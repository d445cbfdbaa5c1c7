namespace Farlane.Game;

/// <summary>One prize on the wheel. It stays upright while the wheel turns.</summary>
public sealed class WheelSegment : Component
{
    [Authored] Transform m_upright = null!;
    [Authored] Image m_picture = null!;
    [Authored] Text m_amount = null!;
    [Authored] SceneObject m_highlight = null!;

    public Prize Prize { get; private set; } = null!;
    public Vector3 Position => m_picture.Transform.Position;

    public void Fill(Prize prize)
    {
        Prize = prize;
        m_picture.Sprite = prize.Entry.LoadSprite();
        m_amount.Content = prize.AmountLabel;
    }

    /// <summary>Degrees from the pointer, against the clock.</summary>
    public void Place(float angle, bool isUnderPointer)
    {
        m_upright.LocalRotation = Turning.OnScreen(-angle);
        m_highlight.Active = isUnderPointer;
    }
}
