namespace Farlane.Game;

/// <summary>One row for every switch of the local services, in the order in which they were declared.</summary>
public sealed class SwitchPanel : Component
{
    /// <summary>Inactive; the rows stand beside it.</summary>
    [Authored] SwitchRow m_pattern = null!;

    static ISwitchboard Board => Loop.Doors.Platform.Sdk<ISwitchboard>()!;

    public void Keep() => ProfileWrites.Try(Board.Keep);

    protected override void Start()
    {
        foreach (Switch about in Board.All)
            m_pattern.Copy(Board, about);
    }
}
