namespace Farlane.Game;

/// <summary>A drawing in the world, for whoever wants to keep or edit one. The library itself makes none.</summary>
public sealed class UserLine
{
    public readonly List<UserSegmentList> segmentLists = [];

    public void AddSegmentList(UserSegmentList list) => segmentLists.Add(list);
}
