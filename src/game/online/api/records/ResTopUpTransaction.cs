namespace Farlane.Game;

public sealed class ResTopUpTransaction : ISecureRes
{
    public string? id;
    public string? product_id;
    public long create;
    public int vendor;
    public int result;
    public float cash;
    public int acknowledged;
    public string? addition_data;

    public override string ToVerifiedString() => VerifyUtil.Join(time, id, create);
}
