/*
 * Numbers and default texts for the envelope's code. Reply and Refusal look the text up through
 * MessageOf, so a new constant also needs a line there, or its message reads "Refused".
 */
namespace Farlane.Services;

/// <summary>Why a server refuses. -1, 99 and 402 are the game's own and never sent.</summary>
public static class Codes
{
    public const int BadRequest = 400;
    public const int InvalidSignature = 401;
    public const int NotAllowed = 403;
    public const int NotFound = 404;
    public const int InvalidToken = 405;
    public const int TokenExpired = 406;
    public const int TokenReplaced = 407;
    public const int AlreadyDone = 409;
    public const int TooLarge = 413;
    public const int Refused = 500;

    /// <summary>
    /// 0 is success and has no constant. 500 and unlisted numbers share the last arm, so
    /// MessageOf(500) and MessageOf(999) both give "Refused" and no number throws.
    /// </summary>
    internal static string MessageOf(int code) => code switch
    {
        0 => "OK",
        BadRequest => "Bad request",
        InvalidSignature => "Invalid signature",
        NotAllowed => "Not allowed",
        NotFound => "Not found",
        InvalidToken => "Invalid access token",
        TokenExpired => "Access token expired",
        TokenReplaced => "Access token replaced",
        AlreadyDone => "Already done",
        TooLarge => "Too large",
        _ => "Refused",
    };
}
