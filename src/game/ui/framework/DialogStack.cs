namespace Farlane.Game;

/// <summary>The open dialogs, each two orders above the one before, with one dimmed background right below the top one.</summary>
public sealed class DialogStack : MonoSingleton<DialogStack>
{
    const int IdleBackgroundOrder = 15, OrderOverLoadingScreen = 1010;

    // Opened again while it is up, it only takes another text.
    const string GeneralInfo = "General Info Dialog";

    [Authored] public Canvas backgroundCanvas = null!;
    [Authored] public int baseOrderIndex = 20;
    [Authored] SceneObject m_DialogCanvas = null!;
    [Authored] AudioClip? m_clipDialogTransition;

    readonly Dictionary<string, DialogRoot> m_DialogRoots = [];
    readonly List<DialogRoot> m_dialogQueue = [];
    bool m_isOverLoadingScreen;

    public static event Action<DialogRoot>? OnDialogClosed;

    /// <summary>Of all dialogs there are, in the order in which they started.</summary>
    public static List<string> DialogPageIDs { get; } = [];

    public static bool IsDialogShown => QueueSize > 0;
    public static bool IsOverLoadingScreen => Instance is { m_isOverLoadingScreen: true };
    public static int QueueSize => Instance.Exists ? Instance.m_dialogQueue.Count : 0;

    public static DialogRoot? Top => IsDialogShown ? Instance.m_dialogQueue[^1] : null;

    /// <summary>The top one of those that are not on their way out.</summary>
    public static DialogRoot? TopOpen => Instance.Exists ? Instance.m_dialogQueue.FindLast(static dialog => !dialog.IsDismissed) : null;

    /// <summary>Identifier of the top dialog.</summary>
    public static string? ShowingDialog => Top?.Identifier;

    public static bool IsInitialized() => Instance.Exists;

    /// <summary>The dialog's object, also when it may not be shown, so that the caller can fill it; null when there is no such dialog.</summary>
    public static SceneObject? ShowDialog(string dialogName)
    {
        if (!Instance.m_DialogRoots.TryGetValue(dialogName, out DialogRoot? dialog))
        {
            UnknownScreen.Report(dialogName);
            return null;
        }
        bool staysAsItIs = dialogName == GeneralInfo && Instance.getIndexFromList(dialog) >= 0;
        if (!staysAsItIs && dialog.CanShow())
            Instance.Open(dialog);
        return dialog.Object;
    }

    public static void HideDialog() => Instance.CloseDialog();

    public static void HideDialog(DialogRoot dialog) => Instance.CloseDialog(dialog);

    public static void HideDialog(string identifier)
    {
        if (Instance.m_DialogRoots.TryGetValue(identifier, out DialogRoot? dialog))
            HideDialog(dialog);
    }

    public void RegisterDialogRoot(DialogRoot dialog)
    {
        if (dialog.Identifier == "")
            Log.Mistake($"{dialog} has no identifier", dialog.Object.Source);
        else if (m_DialogRoots.TryAdd(dialog.Identifier, dialog))
            DialogPageIDs.Add(dialog.Identifier);
        else
            dialog.ReportTwinOf(m_DialogRoots[dialog.Identifier], dialog.Identifier);
    }

    /// <summary>For a question that the boot waits on. It holds until the last dialog has closed.</summary>
    public void RaiseOverLoadingScreen()
    {
        m_isOverLoadingScreen = true;
        Renumber();
    }

    /// <summary>From the bottom; -1 when it is not open.</summary>
    public int getIndexFromList(DialogRoot dialog) => m_dialogQueue.IndexOf(dialog);

    public void CloseDialog()
    {
        if (IsDialogShown)
            CloseDialog(m_dialogQueue[^1]);
    }

    public void CloseDialog(DialogRoot dialog)
    {
        if (!m_dialogQueue.Contains(dialog))
            return;
        EventDispatch.GenerateEvent("CloseDialog", dialog.Identifier);
        dialog.Object.Broadcast("DialogPopped");
        Audio.PlayClip(m_clipDialogTransition, false);
        m_dialogQueue.Remove(dialog);
        dialog.Hide();
        Renumber();
        if (!IsDialogShown)
            EventDispatch.GenerateEvent("OnDialogHidden");
        OnDialogClosed?.Invoke(dialog);
    }

    protected override void Step() => m_DialogCanvas.Active = IsDialogShown;

    void Open(DialogRoot dialog)
    {
        m_dialogQueue.Remove(dialog);
        m_dialogQueue.Add(dialog);
        Focus.Forget(dialog.Object);
        StartRoutine(InformDialog(dialog));
        Renumber();
        dialog.Show(null);
        EventDispatch.GenerateEvent("OnDialogShown");
    }

    IEnumerator InformDialog(DialogRoot dialog)
    {
        yield return null;
        if (dialog.Exists && m_dialogQueue.Contains(dialog))
            dialog.Object.Broadcast("DialogPushed");
    }

    void Renumber()
    {
        m_isOverLoadingScreen &= IsDialogShown;
        for (int i = 0; i < m_dialogQueue.Count; i++)
            m_dialogQueue[i].SetOrderCanvas(OrderAt(i));
        backgroundCanvas.Order = IsDialogShown ? OrderAt(m_dialogQueue.Count - 1) - 1 : IdleBackgroundOrder;
    }

    int OrderAt(int index) => (m_isOverLoadingScreen ? OrderOverLoadingScreen : baseOrderIndex) + 2 * index;
}
