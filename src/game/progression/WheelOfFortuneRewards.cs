namespace Farlane.Game;

/// <summary>Stands in: the prizes of the wheel, of which there are none.</summary>
public static class WheelOfFortuneRewards
{
    public static void ReplaceReward(string oldReward, string newReward)
    {
    }
}
