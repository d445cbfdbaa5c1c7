namespace Farlane.Game;

/// <summary>Starts a run from a page that does not show the carousel.</summary>
public sealed class PlayFromPage : Component
{
    public void Trigger_Play()
    {
        // The player may have left the carousel on a courier who is still for sale, or whom a live event has lent.
        MenuTriggers.PutOwnedCharacterInFront();
        MenuTriggers.Instance.Trigger_StartGame();
    }
}
