namespace Farlane.Game;

public sealed class ResDeleteData : ISecureRes
{
    public long updated;
    public string? checksum;
    public string? data;
    public string? playfabId;

    public override string ToVerifiedString() => VerifyUtil.Join(time, updated, checksum, playfabId);
}
