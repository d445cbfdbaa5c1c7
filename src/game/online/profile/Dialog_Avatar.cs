namespace Farlane.Game;

/// <summary>The built-in avatars, of which the player wears one.</summary>
public sealed class Dialog_Avatar : DialogRoot
{
    [Authored] SceneObject avatarTogglePrefab = null!;
    [Authored] SceneObject avatarContainer = null!;

    readonly List<Toggle> avatarToggles = [];
    int currentAvatarSelectedIndex;

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        if (avatarToggles.Count == 0)
            CreateAvatars();
        OnAvatarSelected(ProfileMenuCtrl.GetCurrentAvatarIndex());
    }

    public void OnOKAvatarChangedButtonClicked()
    {
        Dismiss();
        if (currentAvatarSelectedIndex != ProfileMenuCtrl.GetCurrentAvatarIndex())
            PlayFabManager.SetAvatarUrl(Avatars.UrlOf(currentAvatarSelectedIndex));
    }

    void CreateAvatars()
    {
        foreach ((int index, Sprite sprite) in LeaderboardManager.Instance.AvatarSprites.Index())
        {
            SceneObject choice = avatarTogglePrefab.Copy(avatarContainer);
            choice.Name = $"Avatar {index}";
            choice.Find("Picture")!.Need<Image>().Sprite = sprite;
            Toggle toggle = choice.Need<Toggle>();
            toggle.OnChange.Add(isOn => OnAvatarSelected(isOn ? index : currentAvatarSelectedIndex));
            avatarToggles.Add(toggle);
        }
    }

    /// <summary>Exactly one toggle is on, also after a press on the chosen one.</summary>
    void OnAvatarSelected(int index)
    {
        currentAvatarSelectedIndex = index;
        for (int i = 0; i < avatarToggles.Count; i++)
            avatarToggles[i].IsOn = i == index;
    }
}
