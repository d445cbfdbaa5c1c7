namespace Farlane.Game;

/// <summary>One condition for a dialog to open by itself. It stands beside the dialog's <see cref="DialogTriggerController"/>.</summary>
public abstract class DialogTriggerBase : Component
{
    /// <summary>A number that switches its rule off, as any negative one does.</summary>
    protected const int Off = -1;

    public virtual DialogTriggerController.TriggerConditions TriggerType => DialogTriggerController.TriggerConditions.None;

    public string StateRoot { get; set; } = "";
    public string DialogId { get; set; } = "";

    protected static int TotalRuns => PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total);
    protected static int SessionRuns => PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Session);

    public virtual bool CheckConstraint() => true;

    public virtual void MarkAsShown()
    {
    }

    /// <summary>Takes over what the server sends; the rest stays. True when the constraint has usable values.</summary>
    public virtual bool GetDataFromFeatureState() => false;

    /// <summary>The values that the server can set, for the log.</summary>
    public virtual string DumpServerRoot() => "";

    public void RemoveComponent() => Destroy();

    protected static string Dump(string key, object value) => FormattableString.Invariant($"{key}: {value}\n\t");

    protected override void Wake()
    {
        DialogTriggerController controller = Need<DialogTriggerController>();
        DialogId = controller.DialogId;
        StateRoot = controller.StateRoot;

        // One that the server attaches reads its values once, at that moment.
        if (!EventDispatch.IsEventAlreadyFiring("FeatureStateReady"))
            EventDispatch.RegisterInterest("FeatureStateReady", this);
        EventDispatch.RegisterInterest("OnGameDataSaveRequest", this);
        LoadEvent.RegisterInterest(this, LoadEvent.Dependency.PlayerStats);

        // The server's flags come after the save, whose load event is over by then.
        if (PropertyStore.IsSaveGameLoaded())
            Event_OnGameDataLoaded(PropertyStore.ActiveProperties);
    }

    protected virtual void Event_FeatureStateReady() => GetDataFromFeatureState();

    protected virtual void Event_OnGameDataSaveRequest()
    {
    }

    protected virtual void Event_OnGameDataLoaded(ActiveProperties activeProperties)
    {
    }
}
