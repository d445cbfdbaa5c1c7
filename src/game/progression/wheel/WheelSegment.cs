namespace Farlane.Game;

/// <summary>One prize on the wheel. It stays upright while the wheel turns.</summary>
public sealed class WheelSegment : Component
{
    const float SecondsAfterWin = 1.5f;

    [Authored] Transform m_upright = null!;
    [Authored] Image m_picture = null!;
    [Authored] Text m_amount = null!;
    [Authored] SceneObject m_highlight = null!;
    [Authored] QVPop m_arrival = null!;

    public Prize Prize { get; private set; } = null!;
    public Vector3 Position => m_picture.Transform.Position;

    public void Fill(Prize prize)
    {
        Prize = prize;
        m_upright.LocalScale = Vector3.One;
        m_picture.Sprite = prize.Entry.LoadSprite();
        m_amount.Content = prize.AmountLabel;
    }

    /// <summary>What was won stays in sight for a moment, and the next prize pops up in its place, or the player would doubt what he has got.</summary>
    public void Replace(Prize prize)
    {
        Prize = prize;
        StartRoutine(ShowReplacement());
    }

    /// <summary>Degrees from the pointer, against the clock.</summary>
    public void Place(float angle, bool isUnderPointer)
    {
        m_upright.LocalRotation = Turning.OnScreen(-angle);
        m_highlight.Active = isUnderPointer;
    }

    IEnumerator ShowReplacement()
    {
        yield return Wait.RealSeconds(SecondsAfterWin);
        Fill(Prize);
        m_arrival.Pop();
    }
}
