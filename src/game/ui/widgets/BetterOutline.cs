namespace Farlane.Game;

/// <summary>An outline of any number of copies in a ring round the graphic; the first lies straight above it.</summary>
public sealed class BetterOutline : DropShadow
{
    [Authored] int m_vertexMultiplier = 4;

    /// <summary>Turns the ring, in steps from one copy to the next.</summary>
    [Authored] float m_offsetScaler;

    protected override void Change(List<PageVertex> corners)
    {
        int start = 0;
        for (int copy = 0; copy < m_vertexMultiplier; copy++)
        {
            (float across, float up) = MathF.SinCos((m_offsetScaler + copy) * MathF.Tau / m_vertexMultiplier);
            int end = corners.Count;
            AddCopy(corners, start, end, Distance * new Vector2(across, up));
            start = end;
        }
    }
}
