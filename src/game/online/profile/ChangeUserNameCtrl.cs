namespace Farlane.Game;

/// <summary>The dialog that renames the player from the leaderboard. It stays open, with what was typed, until a name is taken.</summary>
public sealed class ChangeUserNameCtrl : TypingDialog
{
    bool m_isWaiting;

    protected override void Start()
    {
        base.Start();
        Field.Check = (_, _, typed) => PlayerName.IsInputCharValid(typed);
    }

    public override bool CanShow() => PlayFabManager.IsLoggedIn;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        Field.Content = PlayerName.Current;
    }

    public override void Confirm() => OnNameInputChanged();

    void OnNameInputChanged()
    {
        if (m_isWaiting)
            return;
        m_isWaiting = true;
        string name = Field.Content.Trim();
        PlayerName.Change(name, () => Finish(name), onRefused: () => m_isWaiting = false);
    }

    /// <summary>The answer may come late, when the player has already typed another name.</summary>
    void Finish(string taken)
    {
        m_isWaiting = false;
        if (Field.Content.Trim() == taken)
            Dismiss();
    }
}
