namespace Farlane.Game;

/// <summary>The box that tells one short thing. What comes while it is open is not told.</summary>
public sealed class Dialog_GeneralInfo : DialogRoot
{
    /// <summary>Its parent is the ribbon.</summary>
    [Authored] Text m_title = null!;
    [Authored] Text m_info = null!;
    [Authored] Image m_picture = null!;

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static Dialog_GeneralInfo Instance { get; private set; } = null!;

    public void SetContent(DialogContent_GeneralInfo.Type dialogType)
    {
        if (!IsHidden)
            return;
        DialogContent_GeneralInfo.Content content = DialogContent_GeneralInfo.GetContent(dialogType);
        m_title.Object.Parent!.Active = content.m_titleLoc != "";
        m_title.Id = content.m_titleLoc;
        m_info.Id = content.m_infoLoc;
        m_picture.Sprite = Assets.Load<Sprite>(content.Picture);
    }

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
    }
}
