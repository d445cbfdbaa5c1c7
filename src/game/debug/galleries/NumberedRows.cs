namespace Farlane.Game;

/// <summary>Fills the endless list beside it with rows that show their number.</summary>
public sealed class NumberedRows : Component
{
    [Authored] int m_count;

    protected override void Start()
    {
        EndlessList list = Need<EndlessList>();
        list.WhenFilled = (index, row) => row.Need<Text>(Reach.Children).Write(index + 1, "'Row '0");
        list.Show(m_count);
    }
}
