namespace Farlane.Game;

/// <summary>A star ring: one unit of the premium currency. Once a magnet has caught it, it comes, whatever happens next.</summary>
public sealed class VKR : Pickup
{
    const float MagnetRange = 20;
    const float FlightSeconds = 0.6f;
    const float ChestHeight = 0.93f;

    Vector3? m_preMagnetisedWorldPosition;
    float m_magnetismTime;

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        m_preMagnetisedWorldPosition = null;
        m_magnetismTime = 0;
    }

    protected override void Step()
    {
        if (IsCollected || !Kestro.Transform.Exists)
            return;

        Vector3 target = Kestro.Transform.Position + Vector3.UnitY * ChestHeight;
        if (MagnetMonitor.IsRunnerMagnetic && Vector3.DistanceSquared(target, Transform.Position) < MagnetRange * MagnetRange)
            m_preMagnetisedWorldPosition ??= Transform.Position;
        if (m_preMagnetisedWorldPosition is not { } from)
            return;

        float share = m_magnetismTime / FlightSeconds;
        Transform.Position = Vector3.Lerp(from, target, MathF.Min(share, 1));
        m_magnetismTime += Time.Delta;
        if (share > 1)
            notifyCollection();
    }

    protected override void OnCollected()
    {
        VKRGenerator.VKRCollected();
        PlayerStats.IncreaseStat(PlayerStats.StatNames.StarRingsEarned_Total, 1);
        PlayerStats.IncreaseStat(PlayerStats.StatNames.StarRingsEarned_Run, 1);
        EventDispatch.GenerateEvent("OnStarRingsAwarded", new GameAnalytics.VKRAnalyticsParam(1, GameAnalytics.RingsRecievedReason.CollectedInRun, ""));
        Kestro.RenderManager?.playVKRCollectedParticles();
        Kestro.AudioControl?.PlayPickWumCash();
    }
}
