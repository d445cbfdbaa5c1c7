using static Farlane.Game.JXAds;

namespace Farlane.Game;

/// <summary>
/// What interstitials and rewarded videos share: a primary slot and two fall-backs. A show silences the game, moves on to the next
/// slot when a network fails, and ends in exactly one close, which gives the sound back.
/// </summary>
public abstract class FullScreenAdManager : IAdManager
{
    readonly string m_configKey;
    readonly Slot[] m_slots;
    bool m_autoCache;
    bool m_restrictedAds;
    bool m_firstTimeInit = true;

    /// <summary>The slot that was asked to show and has neither closed nor failed.</summary>
    Slot? m_showing;

    private protected FullScreenAdManager(string configKey, params (AdType Normal, AdType Restricted)[] slots)
    {
        m_configKey = configKey;
        m_slots = [.. slots.Select(types => new Slot(this, types.Normal, types.Restricted))];
    }

    private protected Slot Primary => m_slots[0];
    private protected Slot FirstFallBack => m_slots[1];
    private protected Slot SecondFallBack => m_slots[2];
    private protected bool IsShowing => m_showing is not null;

    /// <summary>A fall-back that has nothing to show is passed over. Otherwise it ends the attempt.</summary>
    private protected abstract bool TriesEveryFallBack { get; }

    public virtual void Initialise(Dictionary<string, string> config, string? userID)
    {
        if (JXAdsConfig.IsOff(config, m_configKey))
        {
            SwitchOff();
            return;
        }
        bool isRestricted = JXAdsConfig.IsRestricted(config, m_configKey);
        if (isRestricted != m_restrictedAds || m_firstTimeInit)
            ChooseProviders(isRestricted);
        foreach (Slot slot in m_slots.Where(slot => slot.Provider is not null))
        {
            Log.Info("ADS init " + slot.Network);
            slot.Provider!.Initialise(userID, config);
        }
    }

    public void AddCallbacks()
    {
        RemoveCallbacks();
        foreach (Slot slot in m_slots)
            if (slot.Provider is { } provider)
                Subscribe(provider, slot);
    }

    public void RemoveCallbacks()
    {
        foreach (Slot slot in m_slots)
            if (slot.Provider is { } provider)
                Unsubscribe(provider, slot);
    }

    private protected abstract void Subscribe(JXAdProvider provider, Slot slot);

    private protected abstract void Unsubscribe(JXAdProvider provider, Slot slot);

    private protected abstract bool IsLoading(JXAdProvider provider);

    private protected abstract bool IsAvailable(JXAdProvider provider);

    private protected abstract void Load(JXAdProvider provider);

    private protected abstract void Show(JXAdProvider provider);

    private protected virtual void LogProviders() { }

    /// <summary>Called when the primary slot has failed.</summary>
    private protected abstract void LogFirstFallBack();

    /// <summary>No network had an advert that it could show. Comes after the close.</summary>
    private protected virtual void OnAllSlotsFailed() { }

    /// <summary>False when nothing will be shown; then no close follows.</summary>
    private protected bool ShowPrimary(bool isAvailable)
    {
        if (JXAds.IsShowingAdvert())
            return false;
        if (isAvailable)
            ShowIn(Primary);
        else if (m_autoCache)
            Primary.Load();
        return isAvailable;
    }

    /// <summary>Ends a show whose advert has not come, so that it cannot come later over something else.</summary>
    private protected void GiveUp()
    {
        m_showing?.Provider!.CancelShow();
        m_showing?.OnClosed();
    }

    void SwitchOff()
    {
        // Nobody would hear its close.
        GiveUp();
        RemoveCallbacks();
        foreach (Slot slot in m_slots)
            slot.Provider = null;
    }

    void ChooseProviders(bool isRestricted)
    {
        SwitchOff();
        m_restrictedAds = isRestricted;
        m_firstTimeInit = false;
        m_autoCache = Settings.IsAutoCached(Primary.Type);
        foreach (Slot slot in m_slots)
            slot.Provider = GetAdProvider(slot.Type);
        LogProviders();
        AddCallbacks();
    }

    /// <summary>The provider may answer inside the call, so the slot is noted and the game silenced first.</summary>
    void ShowIn(Slot slot)
    {
        m_showing = slot;
        Audio.ForceVolumeByAds(0);
        Show(slot.Provider!);
    }

    void FallBack(Slot failed)
    {
        if (failed == Primary)
            LogFirstFallBack();
        IEnumerable<Slot> fallBacks = m_slots.Skip(Array.IndexOf(m_slots, failed) + 1);
        if (fallBacks.Take(TriesEveryFallBack ? m_slots.Length : 1).FirstOrDefault(slot => slot.IsAvailable) is { } next)
        {
            ShowIn(next);
            return;
        }
        Close(failed);
        OnAllSlotsFailed();
    }

    void Close(Slot closed)
    {
        m_showing = null;
        Audio.ForceVolumeByAds(1);
        if (m_autoCache)
            foreach (Slot slot in m_slots)
                slot.Load();
        JXAds.Callbacks.OnAdClosed(closed.Network, closed.Type);
    }

    /// <summary>Hears its provider. Only the slot that is showing acts on what it hears: a failed load must start no fall-back.</summary>
    private protected sealed class Slot(FullScreenAdManager manager, AdType normal, AdType restricted)
    {
        public JXAdProvider? Provider { get; set; }

        public AdType Type => manager.m_restrictedAds ? restricted : normal;
        public SDKNetwork Network => Provider?.GetNetworkSDK() ?? SDKNetwork.None;
        public bool IsInitialised => Provider?.IsAdTypeInitialised(normal) == true;
        public bool IsLoading => Provider is not null && manager.IsLoading(Provider);
        public bool IsAvailable => IsInitialised && manager.IsAvailable(Provider!);

        bool IsShowing => manager.m_showing == this;

        public void Load()
        {
            if (!JXAds.IsShowingAdvert() && !IsLoading && IsInitialised)
                manager.Load(Provider!);
        }

        public void OnDisplayed()
        {
            if (IsShowing)
                JXAds.Callbacks.OnAdDisplayed(Network, Type);
        }

        public void OnClosed()
        {
            if (IsShowing)
                manager.Close(this);
        }

        public void OnFailed()
        {
            if (IsShowing)
                manager.FallBack(this);
        }

        public void OnReceivedReward() => JXRewardedVideosManager.AwardReward(Network, Type);

        public void OnAvailableChanged(bool isAvailable) => JXAds.Callbacks.OnRewardedVideoAvalableChange(Network, normal, isAvailable);
    }
}
