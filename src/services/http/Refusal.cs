namespace Farlane.Services;

/// <summary>Ends a signed call with one of the <see cref="Codes"/>, and undoes what it has written.</summary>
public sealed class Refusal(int code) : Exception(Codes.MessageOf(code))
{
    public int Code => code;
}
