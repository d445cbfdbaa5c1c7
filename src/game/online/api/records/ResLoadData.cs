namespace Farlane.Game;

public sealed class ResLoadData : ISecureRes
{
    /// <summary>0 when the server holds nothing.</summary>
    public long updated;
    public string? checksum;
    public string? data;

    public override string ToVerifiedString() => VerifyUtil.Join(time, updated, checksum);
}
