namespace Farlane.Game;

/// <summary>Shows and hides a left and a right button on the screen; each goes with its pop.</summary>
public sealed class ActionButtonController : Component
{
    [Authored] SceneObject? m_buttonRootLeft;
    [Authored] SceneObject? m_buttonRootRight;

    public void SetLeftButton(bool status) => Set(m_buttonRootLeft, status);

    public void SetRightButton(bool status) => Set(m_buttonRootRight, status);

    public void ShowLeftButton() => SetLeftButton(true);

    public void ShowRightButton() => SetRightButton(true);

    public void HideLeftButton() => SetLeftButton(false);

    public void HideRightButton() => SetRightButton(false);

    static void Set(SceneObject? button, bool isShown)
    {
        if (isShown)
            button?.Active = true;
        else
            button?.Get<QVPop>()?.UnPop();
    }
}
