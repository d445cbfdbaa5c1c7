namespace Farlane.Game;

/// <summary>Stands in: the offer to pay a run's rings once more for a video. Its button is hidden while there is none.</summary>
public sealed class RingsDoublerButtonContent : Component
{
    [Authored] QVButton m_button = null!;

    public void Trigger_RewardedVideo() => JXRewardedVideosManager.LoadVideo();

    protected override void OnEnabled() => m_button.Object.Active = RingStorage.RunBankedRings > 0 && JXRewardedVideosManager.IsVideoAvailable();
}
