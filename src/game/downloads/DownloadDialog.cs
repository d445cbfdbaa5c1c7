namespace Farlane.Game;

/// <summary>A bar with a way out. Leaving only tells whoever waits for the download, who then closes the dialog.</summary>
public abstract class DownloadDialog : DialogRoot
{
    [Authored] Image m_bar = null!;
    [Authored] Text m_percent = null!;

    Action? m_onCloseButton;

    public void OnCloseButton() => m_onCloseButton?.Invoke();

    public override void OnBack() => OnCloseButton();

    /// <summary>Null when the dialog cannot be shown.</summary>
    protected static T? Open<T>(string identifier, Action? onCloseButton) where T : DownloadDialog
    {
        if (DialogStack.ShowDialog(identifier)?.Get<T>() is not { } dialog)
        {
            Log.Warning($"Failed to spawn a dialog for {typeof(T).Name}!");
            return null;
        }
        dialog.m_onCloseButton = onCloseButton;
        dialog.ShowProgress(0);
        return dialog;
    }

    protected override void Step() => CheckBackUpdate();

    protected void ShowProgress(float value)
    {
        m_bar.Fill = Math.Clamp(value, 0, 1);
        m_percent.Content = LanguageUtils.FormatPercent((int)(m_bar.Fill * 100));
    }
}
