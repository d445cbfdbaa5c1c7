namespace Farlane.Services;

/// <summary>Plays the network of the billboards: they show the posters of the adverts in turn.</summary>
sealed class BillboardAds(AdMarket market) : IBillboardAds
{
    const double SecondsToStart = 1;

    Texture[] m_posters = [];
    bool m_isPaused;

    public bool HasSession => m_posters.Length > 0;
    public Camera? RegisteredCamera { get; private set; }

    public void StartSession(string asset, int age, string gender, string? playerId, string language, Action done)
    {
        if (!market.IsOpen)
            return;
        market.Note("billboards.start", ("age", age), ("language", language));
        Sprite[] posters = [.. market.Adverts.Select(advert => advert.LoadPoster())];
        foreach (Sprite poster in posters)
            poster.PrepareTexture();
        market.Bridge.After(SecondsToStart, () =>
        {
            m_posters = [.. posters.Select(poster => poster.Texture)];
            m_isPaused = false;

            // On a thread of its own, as a real SDK answers; waited for, so that a script plays the same every time.
            var sdkThread = new Thread(() => done());
            sdkThread.Start();
            sdkThread.Join();
        });
    }

    public void Pause() => m_isPaused = true;

    public void Unpause() => m_isPaused = false;

    public void RegisterCamera(Camera camera) => RegisteredCamera = camera;

    public void DeregisterCamera() => RegisteredCamera = null;

    public void Shutdown() => m_posters = [];

    public Texture? PictureFor(int adSpace)
        => HasSession && !m_isPaused && RegisteredCamera is not null ? m_posters[adSpace % m_posters.Length] : null;
}
