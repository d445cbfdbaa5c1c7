namespace Farlane.Game;

/// <summary>
/// The choice of controls. This root holds the game still and takes the answer; what the player sees is the dialog that it opens
/// above itself, and the two close together.
/// </summary>
public sealed class Dialog_MouseOrKeyboard : DialogRoot
{
    const string ChoiceDialog = "Mouse Or Keyboard Dialog";

    [Authored] DialogRoot m_choice = null!;
    [Authored] ControlUIConfig m_touchConfig = new();
    [Authored] ControlUIConfig m_mouseConfig = new();

    // Read by bindings.
    public string m_nameplateString = "";
    public string m_buttonString = "";

    DisplayMode m_currentDisplayMode;

    public enum DisplayMode
    {
        KeyboardOrMouse,
        KeyboardOrTouch,
    }

    bool IsTouch => m_currentDisplayMode == DisplayMode.KeyboardOrTouch;

    /// <summary>The game never asks by itself: it goes by what the player steers with.</summary>
    public static bool Display(DisplayMode displayMode) => false;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        EventDispatch.GenerateEvent("ControlsDialogShown");
        TimeScaler.GameplayScale = 0;

        // Whoever has come by keys is taken to have a mouse.
        bool isOpenedByFinger = DetectClickOrTap.PlayersPressedPlayWithFinger && !Focus.IsShown;
        m_currentDisplayMode = isOpenedByFinger ? DisplayMode.KeyboardOrTouch : DisplayMode.KeyboardOrMouse;
        UpdateContent();
        DialogStack.ShowDialog(ChoiceDialog);
    }

    protected override void Step()
    {
        if (!IsShowing)
            return;
        if (m_choice.IsHidden)
            Close();
        else if (Input.IsPressed(Key.Space) && !Focus.IsShown)
            ChooseKeyboardControls();
    }

    public override void Hide()
    {
        base.Hide();
        m_choice.Close();
        EventDispatch.GenerateEvent("ControlsDialogDismissed");
        TimeScaler.GameplayScale = 1;
    }

    public void ClickOrTapButton()
    {
        if (IsTouch)
            ChooseTouchControls();
        else
            ChooseMouseControls();
    }

    public void ChooseMouseControls() => Choose(TutorialSystem.ControlType.Mouse);

    public void ChooseTouchControls() => Choose(TutorialSystem.ControlType.TouchOrUnknown);

    public void ChooseKeyboardControls() => Choose(TutorialSystem.ControlType.Keyboard);

    void Choose(TutorialSystem.ControlType controls)
    {
        if (m_choice.IsDismissed)
            return;
        TutorialSystem.instance()?.m_ControlType = controls;
        m_choice.Dismiss();
    }

    void UpdateContent()
    {
        m_touchConfig.SpriteToShow.Active = IsTouch;
        m_mouseConfig.SpriteToShow.Active = !IsTouch;
        ControlUIConfig shown = IsTouch ? m_touchConfig : m_mouseConfig;
        m_nameplateString = QVLanguage.Strings.GetString(shown.NameplateStringID);
        m_buttonString = QVLanguage.Strings.GetString(shown.ButtonStringID);
    }

    public sealed class ControlUIConfig
    {
        [Authored] public SceneObject SpriteToShow { get; set; } = null!;
        [Authored] public string NameplateStringID { get; set; } = "";
        [Authored] public string ButtonStringID { get; set; } = "";
    }
}
