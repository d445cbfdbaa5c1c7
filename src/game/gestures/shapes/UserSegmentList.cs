namespace Farlane.Game;

/// <summary>A stroke of a <see cref="UserLine"/>.</summary>
public sealed class UserSegmentList : List<UserSegment>
{
    public void AddSegment(UserSegment segment) => Add(segment);

    /// <summary>Moves one end of a piece, and with it the end of the piece that joins it there.</summary>
    public void UpdatePoint(int index, Vector3 pos, bool isStart)
    {
        this[index].UpdatePoint(pos, isStart);
        this.ElementAtOrDefault(isStart ? index - 1 : index + 1)?.UpdatePoint(pos, !isStart);
    }
}
