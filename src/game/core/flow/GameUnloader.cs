namespace Farlane.Game;

/// <summary>Holds work back until nothing lies over the game any more.</summary>
public sealed class GameUnloader : Component
{
    static readonly List<(Action Work, ReloadTrigger Trigger)> s_waiting = [];
    static bool s_isThirdPartyActive;

    public enum ReloadTrigger
    {
        Unpaused,

        /// <summary>No advert or other outside window shows.</summary>
        SDKInactive,
    }

    /// <summary>At once when it is safe already.</summary>
    public static void DoWhileSafe(Action thingToDo, ReloadTrigger reloadTrigger)
    {
        if (IsSafe(reloadTrigger))
            thingToDo();
        else
            s_waiting.Add((thingToDo, reloadTrigger));
    }

    protected override void Wake()
    {
        EventDispatch.RegisterInterest("3rdPartyActive", this);
        EventDispatch.RegisterInterest("3rdPartyInactive", this);
    }

    protected override void OnAppPaused(bool isPaused) => DoWhatIsSafe();

    void Event_3rdPartyActive() => s_isThirdPartyActive = true;

    void Event_3rdPartyInactive()
    {
        s_isThirdPartyActive = false;
        DoWhatIsSafe();
    }

    static bool IsSafe(ReloadTrigger trigger) => trigger == ReloadTrigger.Unpaused ? !App.IsPaused : !s_isThirdPartyActive;

    static void DoWhatIsSafe()
    {
        while (s_waiting.FindIndex(waiting => IsSafe(waiting.Trigger)) is >= 0 and int next)
        {
            Action work = s_waiting[next].Work;
            s_waiting.RemoveAt(next);
            work();
        }
    }
}
