namespace Farlane.Game;

/// <summary>Stands in: the prizes of the daily challenge, of which there are none.</summary>
public static class DCRewards
{
    public static void ReplaceReward(string oldReward, string newReward)
    {
    }
}
