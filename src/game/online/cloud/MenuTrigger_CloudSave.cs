namespace Farlane.Game;

/// <summary>Sends the save to the cloud whenever its page is shown again.</summary>
public sealed class MenuTrigger_CloudSave : Component
{
    bool m_firstRun = true;
    bool m_saveDataModify;

    protected override void Wake() => EventDispatch.RegisterInterest("SaveDataModify", this);

    protected override void OnEnabled()
    {
        // A start may open another page first, on which the player has earned something or gone for a run.
        if (!m_firstRun || m_saveDataModify || MenuStack.IsForcedPagedInsteadOfDefault)
            Community.ReSyncData();
        m_firstRun = false;
        m_saveDataModify = false;
    }

    void Event_SaveDataModify() => m_saveDataModify = true;
}
