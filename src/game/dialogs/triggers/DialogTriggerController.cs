namespace Farlane.Game;

/// <summary>
/// The trigger of one dialog that can open by itself: on which pages, how urgently, and under which constraints, which are the
/// <see cref="DialogTriggerBase"/> components beside it. The server can switch it off, and attach and detach constraints.
/// </summary>
public sealed class DialogTriggerController : Component
{
    /// <summary>Where the validity method is looked for. Without one the dialog has no veto.</summary>
    [Authored] SceneObject? m_dialogLogicGameObject;

    /// <summary>Where the display method is looked for; the controller's own object when none is given.</summary>
    [Authored] SceneObject? m_dialogDisplayGameObject;

    readonly List<DialogTriggerBase> m_triggerComponentList = [];
    Func<bool>? m_display;
    Func<bool>? m_isValid;
    Routine? m_pendingShow;

    [Flags]
    public enum TriggerConditions
    {
        OnceDaily = 1,
        TimeInterval = 2,
        NumberOfImpressions = 4,
        NumberOfRuns = 8,
        DateTimeInterval = 16,
        FacebookLogin = 32,
        PlatformConditioned = 64,
        OnceSession = 128,
        InternetConnectivity = 256,
        HighScore = 512,
        None = 1024,
    }

    /// <summary>What requests ask for, and the end of every key that its constraints save.</summary>
    [Authored] public string DialogId { get; set; } = "";

    /// <summary>The root of the server's flags that holds its values.</summary>
    [Authored] public string StateRoot { get; set; } = "";

    /// <summary>The larger one opens first.</summary>
    [Authored] public int Priority { get; set; }

    /// <summary>Which of the constraints beside it are in force.</summary>
    [Authored] public TriggerConditions TriggerType { get; set; } = TriggerConditions.OnceDaily;

    [Authored] public bool KillSwitch { get; set; }
    [Authored] public bool AllowInFTUE { get; set; }
    [Authored("menuLocation")] public List<PageTimingBundle> PagesTriggers { get; set; } = [];
    [Authored] public string DisplayMethodName { get; set; } = "Display";
    [Authored] public string CustomLogicMethodName { get; set; } = "ValidToDisplay";

    public static bool FTUEActive() => TutorialSystem.instance()?.isTrackTutorialEnabled() == true;

    /// <summary><see cref="MenuEnums.none"/> stands for any page.</summary>
    public bool ReadyToDisplay(MenuEnums pageIdentifierEnum, bool ignoreTriggerConstraints)
        => (pageIdentifierEnum == MenuEnums.none || LocationMatchEnum(pageIdentifierEnum)) && CanShow(ignoreTriggerConstraints);

    public bool LocationMatchEnum(MenuEnums searchQuery) => PagesTriggers.Exists(bundle => bundle.PageEnum == searchQuery);

    public bool CanShow(bool ignoreTriggerConstraints)
    {
        if (KillSwitch || !AllowInFTUE && FTUEActive())
            return false;
        if (m_isValid?.Invoke() == false)
            return false;
        return ignoreTriggerConstraints || m_triggerComponentList.TrueForAll(constraint => constraint.CheckConstraint());
    }

    /// <summary>Asked again while it waits for its turn, it still opens once.</summary>
    public void ReceivePermissionToShow()
    {
        if (m_pendingShow is not { IsRunning: true })
            m_pendingShow = StartRoutine(DelayShowDialog(mayVeto: true));
    }

    public void HighPriorityShow()
    {
        m_pendingShow?.Stop();
        m_pendingShow = StartRoutine(DelayShowDialog(mayVeto: false));
    }

    public void MarkDialogAsShownNow()
    {
        foreach (DialogTriggerBase constraint in m_triggerComponentList)
            constraint.MarkAsShown();
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
    }

    public bool IsTriggerInList(DialogTriggerBase constraint) => m_triggerComponentList.Exists(listed => listed.TriggerType == constraint.TriggerType);

    /// <summary>By the name of a <see cref="TriggerConditions"/> flag, in any case.</summary>
    public bool IsTriggerInList(string triggerType)
        => m_triggerComponentList.Exists(listed => triggerType.Equals(listed.TriggerType.ToString(), StringComparison.OrdinalIgnoreCase));

    public void RemoveComponentFromList(TriggerConditions triggerToRemove)
        => m_triggerComponentList.RemoveAll(listed => listed.TriggerType == triggerToRemove);

    public bool HasTrigger(string triggerType) => FindTrigger(triggerType) is not null;

    /// <summary>The new constraint is not in force yet.</summary>
    public DialogTriggerBase? AddTrigger(string triggerType)
        => DialogTriggerPropertyNames.s_listOfTriggerTypes.TryGetValue(triggerType, out Type? type) ? (DialogTriggerBase)Object.Add(type) : null;

    public void RemoveTrigger(string triggerType) => FindTrigger(triggerType)?.RemoveComponent();

    public void SetTriggerEnum(TriggerConditions triggerType) => TriggerType = triggerType;

    /// <summary>Puts in force the constraints that stand beside it and that <see cref="TriggerType"/> names.</summary>
    public void CheckTriggersExist()
    {
        foreach (string name in TriggerType.ToString().Split(", "))
            if (FindTrigger(name) is { } constraint && !IsTriggerInList(constraint))
                m_triggerComponentList.Add(constraint);
    }

    public void AddTriggersFromServerOverride(string? names)
    {
        foreach (string name in KnownNames(names, DialogServerPropertyNames.TriggersToAdd))
            if (!IsTriggerInList(name))
                Attach(name);
    }

    public void RemoveTriggersFromServerOverride(string? names)
    {
        foreach (string name in KnownNames(names, DialogServerPropertyNames.TriggersToRemove))
        {
            if (!IsTriggerInList(name) || FindTrigger(name) is not { } constraint)
                continue;
            RemoveComponentFromList(constraint.TriggerType);
            Discard(constraint);
        }
    }

    protected override void Wake()
    {
        m_isValid = FindMethodOnGameObject(m_dialogLogicGameObject, CustomLogicMethodName);
        m_display = FindMethodOnGameObject(m_dialogDisplayGameObject ?? Object, DisplayMethodName);
        if (m_display is null)
            Log.Error($"{this} finds no method \"bool {DisplayMethodName}()\" to open its dialog with");
    }

    protected override void Start()
    {
        DialogTriggerManager.Instance.DialogRegisterForPages(this, PagesTriggers);
        EventDispatch.RegisterInterests(this, "FeatureStateReady", "MenuLeavingPage");
        CheckTriggersExist();
        foreach (DialogTriggerBase constraint in Object.GetAll<DialogTriggerBase>())
            if (!m_triggerComponentList.Contains(constraint))
                Log.Mistake($"{constraint.GetType().Name} is not in force: the triggerType of \"{DialogId}\" does not name it", Object.Source);
    }

    void Event_FeatureStateReady()
    {
        KillSwitch = ServerValues.GetBool(StateRoot, DialogServerPropertyNames.KillSwitch, KillSwitch);
        AllowInFTUE = ServerValues.GetBool(StateRoot, DialogServerPropertyNames.AllowInFTUE, AllowInFTUE);
        AddTriggersFromServerOverride(ServerValues.GetText(StateRoot, DialogServerPropertyNames.TriggersToAdd));
        RemoveTriggersFromServerOverride(ServerValues.GetText(StateRoot, DialogServerPropertyNames.TriggersToRemove));
    }

    // A dialog that was meant for one page does not follow the player to the next, or into a run.
    void Event_MenuLeavingPage(MenuEnums page) => m_pendingShow?.Stop();

    static Func<bool>? FindMethodOnGameObject(SceneObject? subject, string methodName)
    {
        if (subject is null)
            return null;
        foreach (Component component in subject.Components)
            if (Method.Of(component.GetType(), methodName) is { ParameterCount: 0 } method && method.Result == typeof(bool))
                return () => (bool)method.Call(component)!;
        return null;
    }

    IEnumerator DelayShowDialog(bool mayVeto)
    {
        do
            yield return null;
        while (!DialogQueue.IsClear);

        // The wait may have been long: an offer can have been shown or bought meanwhile.
        if (mayVeto && !CanShow(ignoreTriggerConstraints: true))
            yield break;
        if (m_display?.Invoke() == true)
            MarkDialogAsShownNow();
    }

    DialogTriggerBase? FindTrigger(string name)
    {
        Type? type = DialogTriggerPropertyNames.s_listOfTriggerTypes.GetValueOrDefault(name);
        return (DialogTriggerBase?)Object.Components.FirstOrDefault(component => component.GetType() == type);
    }

    IEnumerable<string> KnownNames(string? names, string serverKey)
    {
        foreach (string name in (names ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (DialogTriggerPropertyNames.s_listOfTriggerTypes.ContainsKey(name))
                yield return name;
            else
                ServerValues.WarnOfUnusable(StateRoot, serverKey, name);
        }
    }

    void Attach(string name)
    {
        // A second component of the class would save its stale counts over those of the first.
        DialogTriggerBase constraint = FindTrigger(name) ?? AddTrigger(name)!;
        bool isUsable = DialogTriggerPropertyNames.GetDataFromFeatureState(constraint);
        if (m_triggerComponentList.Contains(constraint))
            return;
        if (!isUsable)
        {
            Discard(constraint);
            return;
        }
        m_triggerComponentList.Add(constraint);
        TriggerType |= constraint.TriggerType;
        Log.Info($"The server attaches {name} to {DialogId}\n\t{constraint.DumpServerRoot()}");
    }

    void Discard(DialogTriggerBase constraint)
    {
        TriggerType &= ~constraint.TriggerType;
        constraint.RemoveComponent();
    }

    public sealed class PageTimingBundle
    {
        [Authored] public MenuEnums PageEnum { get; set; }
    }
}
