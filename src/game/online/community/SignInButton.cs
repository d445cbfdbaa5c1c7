namespace Farlane.Game;

/// <summary>Lets a player who once refused the games service sign in after all.</summary>
public sealed class SignInButton : Component
{
    [Authored] Text m_label = null!;

    QVButton m_button = null!;

    static bool IsSignedIn => Community.GamesService?.LocalUser is not null;

    public void SignIn() => Community.Instance.ForceSocialAuthenticate();

    protected override void Wake() => m_button = Need<QVButton>();

    protected override void Step()
    {
        m_button.Interactable = !IsSignedIn;
        m_label.Id = IsSignedIn ? "SETTINGS_LOGGED_IN" : "SETTINGS_LOGIN";
    }
}
