using System.Globalization;

namespace Farlane.Services;

/// <summary>One open window of the platform. Its parts are found by the names of their objects.</summary>
public sealed class PlatformWindow
{
    readonly string m_leavingButton;
    readonly Action<PlatformWindow> m_onClosed;

    internal PlatformWindow(SceneObject root, string leavingButton, Action<PlatformWindow> onClosed)
    {
        Root = root;
        m_leavingButton = leavingButton;
        m_onClosed = onClosed;
    }

    public SceneObject Root { get; }

    /// <summary>A text of the string tables in the player's language.</summary>
    public static string Translate(string id, params object[] arguments) => string.Format(Text.Translation?.Invoke(id) ?? id, arguments);

    /// <summary>With the separator of the player's language, which its table writes * for a space.</summary>
    public static string FormatNumber(int number)
    {
        const string Separator = "NUMBER_SEPARATOR";
        string separator = Text.IsKnownId?.Invoke(Separator) == true ? Translate(Separator).Replace('*', '\u00A0') : ",";
        return number.ToString("N0", CultureInfo.InvariantCulture).Replace(",", separator);
    }

    /// <summary>The component on the first object of that name.</summary>
    public T Part<T>(string name) where T : Component
    {
        foreach (T part in Root.GetAll<T>(Reach.AllChildren))
            if (part.Object.Name == name)
                return part;
        throw new InvalidOperationException($"{Root} has no {typeof(T).Name} called {name}");
    }

    public PlatformWindow Write(string name, string text)
    {
        Text label = Part<Text>(name);
        label.Id = "";
        label.Content = text;
        return this;
    }

    /// <summary>A press closes the window and then gives the answer, so a second press gives none.</summary>
    public PlatformWindow On(string button, Action? answer = null) => On(Part<Button>(button), answer);

    /// <inheritdoc cref="On(string, Action?)"/>
    public PlatformWindow On(Button button, Action? answer = null)
    {
        button.OnPress.Add(() =>
        {
            if (!Root.Exists)
                return;
            Close();
            answer?.Invoke();
        });
        return this;
    }

    public void Close()
    {
        m_onClosed(this);
        if (Root.Exists)
            Root.Destroy();
    }

    internal void Leave() => Part<Button>(m_leavingButton).Submit();
}
