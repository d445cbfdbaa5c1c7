/*
 * Fills a confirmation with a courier's portrait, name and price, and hands the player's
 * acceptance on to CharacterSelection.
 */
namespace Farlane.Game;

/// <summary>Asks before rings are spent on a courier.</summary>
public sealed class Dialog_CharacterConfirmation : DialogRoot
{
    [Authored] Image m_portrait = null!;
    [Authored] Text m_name = null!;
    [Authored] SceneObject m_promise = null!;
    [Authored] PriceTag m_price = null!;

    public static void Display(Characters.Type character)
        => DialogStack.ShowDialog("Character Confirmation Dialog")?.Need<Dialog_CharacterConfirmation>().Present(character);

    public void Trigger_AcceptPurchase()
    {
        // While the price tag counts as outdated, a press does nothing and the dialog stays open.
        if (m_price.IsOutdated)
            return;
        CharacterSelection.Instance.Trigger_AcceptPurchase();
        Close();
    }

    void Present(Characters.Type character)
    {
        m_portrait.Sprite = Assets.Find<Sprite>($"portraits/{character}");
        m_name.Content = CharacterContentManager.GetLocalisedName(character);
        m_promise.Active = DailyRewards.Promises(character);
        // An override set on the selection screen goes first; where it yields no entry, the
        // courier's own entry supplies the price.
        StoreContent.StoreEntry? offer = StoreContent.GetStoreEntry(CharacterSelection.Instance?.m_storeEntryOverrideID);
        m_price.Show(offer ?? StoreContent.GetStoreEntryForCharacter(character));
    }
}
