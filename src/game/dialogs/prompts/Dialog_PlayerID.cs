namespace Farlane.Game;

/// <summary>Shows the id by which support finds the player, in blocks that can be read out.</summary>
public sealed class Dialog_PlayerID : DialogRoot
{
    const int PlayerIdBlock = 4;
    const int DeviceIdBlock = 6;

    // Read by bindings.
    public string m_PlayerID = "";
    public bool m_isCopied;

    /// <summary>A player whom the server does not know yet has the device's id only.</summary>
    public static string FormattedId
        => string.IsNullOrEmpty(API.Instance.PlayerId)
            ? SplitId(API.Instance.DeviceId, '-', DeviceIdBlock)
            : SplitId(API.Instance.PlayerId, '-', PlayerIdBlock);

    public static string SplitId(string id, char separator, int blockSize) => string.Join(separator, id.Chunk(blockSize).Select(block => new string(block)));

    public override void Show(object? parameters)
    {
        m_PlayerID = FormattedId;
        m_isCopied = false;
        base.Show(parameters);
    }

    public void Trigger_Copy()
    {
        m_PlayerID = FormattedId;
        ZVPlugin.CopyToClipboard(m_PlayerID);
        m_isCopied = true;
    }
}
