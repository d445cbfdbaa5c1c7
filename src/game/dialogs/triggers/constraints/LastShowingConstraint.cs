namespace Farlane.Game;

/// <summary>A constraint that remembers when its dialog was last shown.</summary>
public abstract class LastShowingConstraint : DialogTriggerBase
{
    /// <summary>UTC. A dialog that was never shown counts as shown a year ago.</summary>
    protected DateTime LastShown { get; private set; }

    protected bool IsLoaded { get; private set; }

    string SaveKey => DialogSavePropertyNames.DialogDateLastShown + DialogId;

    public override void MarkAsShown() => LastShown = DCTime.GetCurrentTime();

    protected override void Event_OnGameDataSaveRequest()
    {
        if (IsLoaded)
            PropertyStore.Store(SaveKey, LastShown);
    }

    protected override void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
        LastShown = activeProperties.DoesPropertyExist(SaveKey) ? activeProperties.GetDateTime(SaveKey) : DCTime.GetCurrentTime().AddYears(-1);
        IsLoaded = true;
    }
}
