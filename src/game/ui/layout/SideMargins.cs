namespace Farlane.Game;

/// <summary>Narrows a rectangle that spans its parent's width by the same margin at both sides.</summary>
static class SideMargins
{
    /// <summary>What centres a width in a room, in whole units; halves go to the even neighbour.</summary>
    internal static float For(float width, float room) => MathF.Round((room - width) / 2);

    internal static void SetSideMargins(this RectTransform target, float margin)
    {
        target.OffsetMin = target.OffsetMin with { X = margin };
        target.OffsetMax = target.OffsetMax with { X = -margin };
    }
}
