namespace Farlane.Game;

/// <summary>Shows what a spin has won, after the store has granted it.</summary>
public abstract class WheelPrizeDialog : DialogRoot
{
    // Read by bindings.
    public string m_rewardReason = "";
    public Sprite? m_spriteObject;

    protected static void Display(string identifier, Prize prize)
        => DialogStack.ShowDialog(identifier)?.Need<WheelPrizeDialog>().UpdateContent(prize);

    void UpdateContent(Prize prize)
    {
        m_rewardReason = PrizeSentence.GetRewardString(prize);
        m_spriteObject = prize.Entry.LoadSprite();
    }
}
