namespace Farlane.Tests;

/// <summary>The real stacks and effects, with pages and dialogs of a test's own.</summary>
sealed class GuiBench
{
    const string Root = "<Canvas/><CanvasScaler/><CanvasGroup/><Raycaster/>";

    public GuiBench(string objects)
    {
        var content = new DiskFiles(Path.GetTempPath(), Installation.Content);
        var files = new MemoryFiles { ["prefabs/ui_services/effects.xml"] = Silent(content.ReadText("prefabs/ui_services/effects.xml")) };
        files["scenes/s.xml"] = $"""
            <scene>
              <object prefab="ui_services/effects"/>
              <object name="Stacks">
                <MenuStack backgroundCanvas="Background"/><DialogStack backgroundCanvas="Dimmer" dialogCanvas="Dimmer"/><IndependantTimeDelta/>
                <object name="Background"><CanvasGroup/></object><object name="Dimmer"><Canvas/></object>
              </object>
              {objects}
            </scene>
            """;
        Loop.Start(FarlaneGame.Setup(new Doors { Files = files, Window = Window, Log = Logged.Add }));
        Scenes.Load("s");
        EventDispatch.Raised += (name, values) => Events.Add($"{name} {string.Join(' ', values)}".Trim());
        Step();
    }

    public NoWindow Window { get; } = new();
    public List<string> Events { get; } = [];
    public List<LogLine> Logged { get; } = [];

    /// <summary>Names of the roots that are open.</summary>
    public static string Open => string.Join(' ', Scenes.FindAll<UGUIRoot>().Where(root => root.IsShowing).Select(root => root.Object.Name));

    public static string Page(string name, string more = "", string inside = "")
        => $"""<object name="{name}">{Root}<MenuRoot enumID="menu_{name}" {more}/>{inside}</object>""";

    public static string Overlay(string name) => $"""<object name="{name}">{Root}<OverlayRoot identifier="{name}"/></object>""";

    public static string Dialog(string name)
        => $"""<object name="{name}">{Root}<DialogRoot identifier="{name}" qvPopper="Box"/><object name="Box"><QVPop onUnpopFinished="DialogRoot.Close"/></object></object>""";

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
            Loop.Step();
        Assert.DoesNotContain(Logged, line => line.How == LogLine.Weight.Error);
    }

    public void Enter(GameState.Mode mode)
    {
        EventDispatch.GenerateEvent("StartGameState", mode);
        Step(10);
    }

    public void Go(MenuEnums page, bool replace = false)
    {
        MenuStack.MoveToPage(page, replace);
        Step(10);
    }

    public void Escape()
    {
        Window.Happen(new WindowEvent.KeyDown(Key.Escape));
        Window.Happen(new WindowEvent.KeyUp(Key.Escape));
        Step(30);
    }

    public void Finger(Touch.Phase how, float x = 540)
    {
        Window.Happen(new WindowEvent.Touched(new Touch(0, how, new(x, 960))));
        Step();
    }

    public void Tap()
    {
        Finger(Touch.Phase.Began);
        Finger(Touch.Phase.Ended);
    }

    /// <summary>Without the sprite and the sounds, which are files of their own.</summary>
    static string Silent(string effects) => System.Text.RegularExpressions.Regex.Replace(effects, """(audioClip|disabledButtonSprite)="[^"]*" *""", "");
}
