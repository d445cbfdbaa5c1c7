namespace Farlane.Game;

/// <summary>Leaves nobody on a page without offers: a video that never opens ends the run, and one that pays nothing brings the offers back.</summary>
public sealed class ReviveMenuVideoFailSafteyNet : Component
{
    /// <summary>A reward may arrive a little after its video has closed.</summary>
    const float SecondsForLateReward = 2;

    [Authored] float safteyTimeLimit = 5;

    bool m_isWatching;

    protected override void Wake()
    {
        EventDispatch.RegisterInterests(this, "3rdPartyActive", "3rdPartyInactive", "VideoReviveRequested", "OnContinueGameOk", "OnContinueGameCancel");
    }

    public void CheckForAdvertStart()
    {
        m_isWatching = true;
        StopRoutines();
        StartRoutine(FailInTime());
    }

    public void StopWatching()
    {
        m_isWatching = false;
        StopRoutines();
    }

    void Event_3rdPartyActive()
    {
        StopRoutines();
        MenuReviveScreen.AdReviveUsed();
    }

    void Event_3rdPartyInactive()
    {
        if (m_isWatching)
            StartRoutine(BringOffersBack());
    }

    void Event_VideoReviveRequested(bool failed)
    {
        if (failed)
            StopWatching();
    }

    void Event_OnContinueGameOk(bool free) => StopWatching();

    void Event_OnContinueGameCancel() => StopWatching();

    IEnumerator FailInTime()
    {
        yield return Wait.Seconds(safteyTimeLimit);
        EventDispatch.GenerateEvent("VideoReviveVideoFail");
    }

    static IEnumerator BringOffersBack()
    {
        yield return Wait.Seconds(SecondsForLateReward);
        EventDispatch.GenerateEvent("VideoReviveRequested", true);
    }
}
