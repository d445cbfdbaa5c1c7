namespace Farlane.Game;

/// <summary>Lets a network's push messages in while the player is in the menus.</summary>
public sealed class OfferRegion_AppOpen : Component
{
    protected override void Start()
        => EventDispatch.RegisterInterests(this, "StartGameState", "OnNewGameAboutToStart", "OnTransitionStarted", "OnGameFinished");

    void Event_StartGameState(GameState.Mode nextState)
    {
        if (nextState == GameState.Mode.Menu)
            ZVAds.EnableRemotePushNotifications(true);
    }

    void Event_OnNewGameAboutToStart() => ZVAds.EnableRemotePushNotifications(false);

    void Event_OnTransitionStarted() => ZVAds.EnableRemotePushNotifications(false);

    void Event_OnGameFinished() => ZVAds.EnableRemotePushNotifications(true);
}
