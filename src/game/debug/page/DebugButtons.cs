namespace Farlane.Game;

/// <summary>Buttons for lists that are only known while the game runs.</summary>
public static class DebugButtons
{
    /// <summary>Puts an active copy of the pattern beside it, or into another parent.</summary>
    public static QVButton Copy(QVButton pattern, string caption, Action onClick, SceneObject? parent = null)
    {
        SceneObject copy = pattern.Object.Copy(parent ?? pattern.Object.Parent);
        copy.Name = caption;
        copy.Need<Text>(Reach.AllChildren).Content = caption;
        QVButton button = copy.Need<QVButton>();
        button.OnClick.Add(onClick);
        copy.Active = true;
        return button;
    }
}
