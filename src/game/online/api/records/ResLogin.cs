namespace Farlane.Game;

public sealed class ResLogin : ISecureRes
{
    public string? access_token;
    public string? player_id;

    /// <summary>0 for a player without an account.</summary>
    public int player_type;
    public string? scope_id;

    public override string ToVerifiedString() => VerifyUtil.Join(access_token, time, player_id);
}
