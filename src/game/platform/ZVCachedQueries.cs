namespace Farlane.Game;

/// <summary>Answers that may be read in every frame, while their sources are asked only now and then.</summary>
public static class ZVCachedQueries
{
    const double ValidSeconds = 1.5;

    static CachedQuery? s_isSocialAvailable, s_isGameOffersAvailable, s_isVideoAvailable;

    public static bool IsSocialAvailable() => (s_isSocialAvailable ??= new(ZVSocial.IsAvailable, forceFirstCache: false)).Get();

    public static bool IsGameOffersAvailable() => (s_isGameOffersAvailable ??= new(ZVAds.IsGameOffersAvailable, forceFirstCache: false)).Get();

    public static bool IsVideoAvailable() => (s_isVideoAvailable ??= new(JXRewardedVideosManager.IsVideoAvailable, forceFirstCache: false)).Get();

    /// <summary>Unless the first answer is forced it is yes for a random while, which keeps several queries out of one frame.</summary>
    public sealed class CachedQuery(Func<bool> query, bool forceFirstCache)
    {
        double m_lastQueryTime = forceFirstCache ? double.NegativeInfinity : Time.RealNow - Chance.Share * ValidSeconds;
        bool m_currentAnswer = true;

        public double QueryAge => Time.RealNow - m_lastQueryTime;

        public bool Get()
        {
            if (QueryAge > ValidSeconds)
                CacheAnswer(query());
            return m_currentAnswer;
        }

        public void CacheAnswer(bool newAnswer) => (m_currentAnswer, m_lastQueryTime) = (newAnswer, Time.RealNow);
    }
}
