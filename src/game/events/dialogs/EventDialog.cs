using static Farlane.Game.EventDialogController;

namespace Farlane.Game;

/// <summary>What the dialogs of a live event share: its title, picture and prize. Their public members are read by bindings.</summary>
public class EventDialog : DialogRoot
{
    public string m_title => TitleText;
    public Texture? m_largeEventImage => LargeEventArt;
    public Texture? m_smallEventImage => SmallEventArt;

    public bool m_showStandardReward => RewardSprite is not null;
    public Sprite? m_rewardSprite => RewardSprite;
    public string m_rewardName => RewardName;
    public bool m_showAlternativeReward => ShowAlternativeReward;
    public Sprite? m_alternativeRewardSprite => AlternativeRewardSprite;
    public bool m_showAlternativeRewardCount => ShowAlternativeRewardCount;
    public int m_alternativeRewardCount => AlternativeRewardCount;

    protected static EventDialogController Controller => EventDialogController.Instance;

    public void DialogPushed() => Controller.Trigger_DialogPushed();

    public virtual void DialogPopped() => Controller.Trigger_DialogPopped();
}
