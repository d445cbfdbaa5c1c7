namespace Farlane.Game;

/// <summary>A reply record that the server has signed.</summary>
public abstract class ISecureRes : ResponseData
{
    /// <summary>The server's, in Unix seconds.</summary>
    public long time;
    public string? sign;

    /// <summary>The text that <see cref="sign"/> is the signature of.</summary>
    public virtual string ToVerifiedString() => VerifyUtil.Join(time);
}
