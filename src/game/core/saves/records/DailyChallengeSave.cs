/*
 * Plain record with two dates as nullable text, each beside its own flag, three more flags, a day
 * number and a dictionary that starts empty rather than null.
 */
namespace Farlane.Game;

public sealed class DailyChallengeSave
{
    public string? dcLastDateCompleted;
    public bool dcTrustedLastDateCompleted;
    public string? dcCurrentDate;
    public bool dcTrustedCurrentDate;
    public bool challengeRewarded;
    public bool challengeCompletedToSave;
    public bool challengeActiveToSave;
    public int challengeDay;
    public StringBoolDictionary m_dcPieces = [];
}
