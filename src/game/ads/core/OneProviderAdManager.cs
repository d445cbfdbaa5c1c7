namespace Farlane.Game;

/// <summary>A manager whose adverts come from one provider at a time; from none while they are off.</summary>
public abstract class OneProviderAdManager : IAdManager
{
    private protected JXAdProvider? m_adProvider;

    private protected OneProviderAdManager() { }

    public abstract void Initialise(Dictionary<string, string> config, string? userID);

    public void AddCallbacks()
    {
        RemoveCallbacks();
        if (m_adProvider is not null)
            Subscribe(m_adProvider);
    }

    public void RemoveCallbacks()
    {
        if (m_adProvider is not null)
            Unsubscribe(m_adProvider);
    }

    private protected abstract void Subscribe(JXAdProvider provider);

    private protected abstract void Unsubscribe(JXAdProvider provider);
}
