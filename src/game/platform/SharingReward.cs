namespace Farlane.Game;

/// <summary>Stands in: the reward for sharing. While no scene holds one, nothing promises it.</summary>
public sealed class SharingReward : MonoSingleton<SharingReward>
{
    public int m_TimeAddToGetSharingReward = 20;

    public TimeSpan GetTimeLeftSharingReward() => TimeSpan.Zero;
}
