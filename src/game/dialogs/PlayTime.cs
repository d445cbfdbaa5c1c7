namespace Farlane.Game;

/// <summary>How long the player has had the game open, over all sessions.</summary>
static class PlayTime
{
    const float SecondsInAnHour = 3600;
    const float TenthsInASecond = 10;

    public static float Hours
    {
        get
        {
            float savedSeconds = PlayerStats.GetStat(PlayerStats.StatNames.TimePlayed_Total) / TenthsInASecond;
            return (savedSeconds + (int)PlayerStats.GetSecondsFromLastSaved()) / SecondsInAnHour;
        }
    }
}
