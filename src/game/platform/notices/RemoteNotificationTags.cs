using static Farlane.Game.PlayerStats;

namespace Farlane.Game;

/// <summary>Tells the push service, once a session, to which groups of players this one belongs.</summary>
public sealed class RemoteNotificationTags : Component
{
    bool m_firstTime = true;

    static IEnumerable<string> Tags()
    {
        long sessions = GetStat(StatNames.NumberOfSessions_Total);
        long purchases = GetStat(StatNames.InAppPurchases_Total);
        if (sessions >= 3)
            yield return "Engaged_User";
        if (sessions >= 5)
            yield return "Long_Term_User";
        if (purchases >= 1)
            yield return "Casual_IAP_User";
        if (purchases >= 3)
            yield return "Core_IAP_User";
        if (Characters.All.Any(character => character != default && CharacterState.CharacterUnlocked(character)))
            yield return "Bought_Character";
        yield return PaidUser.Paid ? "Paid User" : "Free User";
    }

    protected override void Start() => EventDispatch.RegisterInterest("OnAllAssetsLoaded", this);

    void Event_OnAllAssetsLoaded()
    {
        if (!m_firstTime)
            return;
        m_firstTime = false;
        foreach (string tag in Tags())
            ZVAds.AddPushNotificationTag(tag);
        ZVAds.UpdatePushNotificationRegistration();
    }
}
