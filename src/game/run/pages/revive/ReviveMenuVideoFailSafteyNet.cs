namespace Farlane.Game;

/// <summary>Ends the run when a video that was asked for never opens, so that nobody is left on a page without offers.</summary>
public sealed class ReviveMenuVideoFailSafteyNet : Component
{
    [Authored] float safteyTimeLimit = 5;

    protected override void Wake()
    {
        EventDispatch.RegisterInterests(this, "3rdPartyActive", "VideoReviveRequested", "OnContinueGameOk", "OnContinueGameCancel");
    }

    public void CheckForAdvertStart()
    {
        StopRoutines();
        StartRoutine(FailInTime());
    }

    void Event_3rdPartyActive()
    {
        StopRoutines();
        MenuReviveScreen.AdReviveUsed();
    }

    void Event_VideoReviveRequested(bool failed)
    {
        if (failed)
            StopRoutines();
    }

    void Event_OnContinueGameOk(bool free) => StopRoutines();

    void Event_OnContinueGameCancel() => StopRoutines();

    IEnumerator FailInTime()
    {
        yield return Wait.Seconds(safteyTimeLimit);
        EventDispatch.GenerateEvent("VideoReviveVideoFail");
    }
}
