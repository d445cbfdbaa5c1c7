namespace Farlane.Game;

/// <summary>One of the three places for a booster.</summary>
public sealed class BoosterSlot : Component
{
    [Authored] int m_index;
    [Authored] Image m_image = null!;
    [Authored] SceneObject m_removeBtn = null!;
    [Authored] SceneObject m_emptySlot = null!;
    [Authored] Text m_multiplierValue = null!;
    [Authored] ParticleSystem particleAssigned = null!;
    [Authored] Sprite m_filledFrame = null!;
    [Authored] Sprite m_nextFrame = null!;
    [Authored] Sprite m_emptyFrame = null!;

    /// <summary>The next one is where the next booster goes.</summary>
    public void Show(PowerUps.Type? booster, bool isNext)
    {
        Need<Image>().Sprite = booster is not null ? m_filledFrame : isNext ? m_nextFrame : m_emptyFrame;
        m_image.Object.Active = m_removeBtn.Active = booster is not null;
        m_emptySlot.Active = booster is null && isNext;
        if (booster is { } kind)
            m_image.Sprite = MenuBoosters.StoreEntry(kind).LoadSprite();
        BoosterCard.ShowMultiplier(m_multiplierValue, booster);
    }

    public void Sparkle() => particleAssigned.Play();

    public void Trigger_ShowInfoSlot() => MenuBoosters.Instance.ShowSelectedSlotInfo(m_index);

    /// <summary>The next booster moves up, and the second half of a double press must not remove that too.</summary>
    public void Trigger_RemoveSlot()
    {
        MenuBoosters.Instance.RemoveBoosterSlot(m_index);
        m_removeBtn.Need<TimeToRead>().Begin();
    }
}
