/*
 * Builds a window out of scene objects in code and destroys them again on closing. Show makes the
 * tree from the root down, hands the main panel to the subclass through DoShow, and only then
 * calls the open listeners; Close destroys the root and calls the close listeners. The root object
 * is the record of whether the window is shown, so Show, Close and Log ask IsShown before they
 * act. The listeners belong to the window and not to its tree, so one registration serves every
 * later showing.
 */
namespace Farlane.Game;

/// <summary>A plain window of the publisher's SDK: a title bar, a main panel and a line of log. It is built anew at every showing.</summary>
public abstract class CustomWindow(string name, string title)
{
    const int FontSize = 14;
    const int LogFontSize = 12;
    const float BarHeight = 30;
    const float ButtonWidth = 100;
    const float Gap = 10;
    const float ReferenceHeight = 1136;

    // Above dialogs, below the mark of the keyboard's focus.
    const int CanvasOrder = 400;

    static readonly Colour s_halfBlack = Colour.Black with { A = .5f };
    static readonly Colour s_halfWhite = Colour.White with { A = .5f };

    Action? onOpen;
    Action? onClose;
    SceneObject? rootContainer;
    Text? logText;

    /// <summary>
    /// Close leaves the field pointing at the destroyed root, so the answer has to come from
    /// whether the object exists and not from a comparison with null.
    /// </summary>
    public bool IsShown => rootContainer.Exists;

    /// <summary>
    /// Listeners add up: one that is added twice is called twice, and there is no way to take one
    /// out again.
    /// </summary>
    public void AddOpenListener(Action listener) => onOpen += listener;

    public void AddCloseListener(Action listener) => onClose += listener;

    public void Show()
    {
        // A second tree would cover the first, which nothing could close any more.
        if (IsShown)
            return;
        rootContainer = new SceneObject(name);
        SceneObject rootPanel = BuildRootPanel(rootContainer);
        BuildTitleBar(rootPanel);
        // BuildBody sets logText before DoShow runs, so a subclass can call Log while it is still
        // filling the panel.
        DoShow(BuildBody(rootPanel));
        onOpen?.Invoke();
    }

    public void Close()
    {
        if (!IsShown)
            return;
        rootContainer!.Destroy();
        onClose?.Invoke();
    }

    /// <summary>
    /// Replaces the line instead of adding to it. While no window is shown the text is dropped, and
    /// the next showing starts with an empty line.
    /// </summary>
    public void Log(string text)
    {
        if (IsShown)
            logText!.Content = text;
    }

    /// <summary>
    /// Runs during each showing with a new, empty panel that has no layout yet. AddButtons brings
    /// its own layout; other content has to add one.
    /// </summary>
    protected abstract void DoShow(SceneObject mainPanelContainer);

    /// <summary>Fills the panel with buttons in rows that wrap.</summary>
    protected static void AddButtons(SceneObject panel, params (string Name, string Caption, Action OnPress)[] buttons)
    {
        Layout flow = panel.Add<Layout>();
        flow.How = Layout.Order.Flow;
        flow.Spacing = new Vector2(Gap);
        flow.Padding = new Vector4(Gap);
        foreach ((string buttonName, string caption, Action onPress) in buttons)
            AddButton(panel, buttonName, caption, ButtonWidth, onPress);
    }

    static void AddButton(SceneObject panel, string buttonName, string caption, float width, Action onPress)
    {
        SceneObject button = UIHelper.NewLaidOut(buttonName, panel, new Vector2(width, BarHeight), Vector2.Zero);
        UIHelper.MakeButton(button, caption, null, FontSize, Colour.Black, Colour.White).OnPress.Add(onPress);
    }

    static SceneObject BuildRootPanel(SceneObject root)
    {
        SceneObject canvas = UIHelper.NewSceneObject("Canvas", root);
        canvas.Add<Canvas>().Order = CanvasOrder;
        // So narrow a design always fits, which leaves the scale to the height alone.
        canvas.Add<CanvasScaler>().Design = new Vector2(1, ReferenceHeight);
        canvas.Add<Raycaster>();

        SceneObject panel = UIHelper.NewSceneObject("RootPanel", canvas);
        // The margin is taken from both sides: a gap of 10 makes the panel 20 units smaller than
        // the canvas in each direction.
        UIHelper.Stretch(panel, new Vector2(Gap));
        UIHelper.SetBackgroundColor(panel, Colour.Black with { A = .75f });
        panel.Add<Layout>().How = Layout.Order.Column;
        return panel;
    }

    void BuildTitleBar(SceneObject rootPanel)
    {
        SceneObject bar = NewPanel("TitlePanel", rootPanel, BarHeight, 0, s_halfBlack);
        bar.Add<Layout>().How = Layout.Order.Row;
        // The caption asks for no width but takes what the row has left, which pushes the close
        // button to the far end.
        SceneObject caption = UIHelper.NewLaidOut("TitleText", bar, new Vector2(0, BarHeight), Vector2.UnitX);
        UIHelper.AddText(caption, title, null, FontSize, Colour.White);
        AddButton(bar, "CloseButton", "x", BarHeight, Close);
    }

    /// <summary>Answers the main panel.</summary>
    SceneObject BuildBody(SceneObject rootPanel)
    {
        SceneObject body = NewPanel("BodyPanel", rootPanel, 0, 1, s_halfWhite);
        body.Add<Layout>().How = Layout.Order.Column;
        // Neither panel prefers a height, so the shares alone divide the body: of 1000 units the
        // main panel gets 700 and the log 300.
        SceneObject mainPanel = NewPanel("MainPanel", body, 0, .7f, s_halfBlack);
        SceneObject log = UIHelper.NewSceneObject("LogText", NewPanel("LogPanel", body, 0, .3f, s_halfWhite));
        UIHelper.Stretch(log, new Vector2(5, 1));
        logText = UIHelper.AddText(log, "", null, LogFontSize, Colour.Black);
        logText.Across = Text.Align.Low;
        logText.Upright = Text.Align.High;
        return mainPanel;
    }

    /// <summary>
    /// The height is what the panel asks for, and the share is its part of what remains in the
    /// column. The title bar passes 30 and 0, the body 0 and 1, so the body fills everything that
    /// the bar leaves.
    /// </summary>
    static SceneObject NewPanel(string panelName, SceneObject column, float height, float shareOfRest, Colour background)
    {
        SceneObject panel = UIHelper.NewLaidOut(panelName, column, new Vector2(0, height), new Vector2(1, shareOfRest));
        UIHelper.SetBackgroundColor(panel, background);
        return panel;
    }
}
