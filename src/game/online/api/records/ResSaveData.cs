namespace Farlane.Game;

public sealed class ResSaveData : ISecureRes
{
    public long updated;
    public string? checksum;

    public override string ToVerifiedString() => VerifyUtil.Join(time, updated, checksum);
}
