namespace Farlane.Game;

/// <summary>Stands in: videos that pay a reward. There are none.</summary>
public static class JXRewardedVideosManager
{
    public static bool IsVideoAvailable() => false;

    public static void SetVideoAdRewardID(string rewardId)
    {
    }

    public static void ShowVideo()
    {
    }

    public static void LoadVideo()
    {
    }
}
