namespace Farlane.Game;

/// <summary>Hands out what a server has given.</summary>
static class Gifts
{
    /// <summary>A store item is granted piece by piece, so a server's number must not be able to hold the game up.</summary>
    const int MostOfAnItem = 999;
    const int LongestId = 40;

    public enum Outcome
    {
        Granted,
        AlreadyOwned,
        NotFound,
    }

    /// <summary>What the player owns already is not granted again.</summary>
    public static Outcome Grant(string item, int quantity)
    {
        if (StarsInPlaceOf(item) is not null)
            return Outcome.AlreadyOwned;
        bool isCurrency = item is StoreContent.CoinStoreId or StoreContent.CashStoreId;
        StoreContent.StoreEntry? entry = null;
        return StoreContent.AddReward(item, isCurrency ? quantity : Math.Min(quantity, MostOfAnItem), ref entry) ? Outcome.Granted : Outcome.NotFound;
    }

    /// <summary>The worth in star rings of an item that the player owns already. Null for any other.</summary>
    public static int? StarsInPlaceOf(string item)
    {
        int cost = 0;
        return StoreContent.CheckRewardAlreadyOwned(item, ref cost) ? cost : null;
    }

    public static string TitleOf(string item)
        => StoreContent.GetStoreEntry(item) is { } entry ? StoreTexts.Title(entry) : ForeignText.Line(item, LongestId);

    public static Sprite SpriteOf(string item) => StoreContent.Instance.GetStoreItemSprite(item) ?? Assets.Load<Sprite>("ui/gift");

    public static string Describe(string item, int quantity)
        => item is StoreContent.CoinStoreId or StoreContent.CashStoreId || StoreContent.GetStoreEntry(item) is not null
            ? StoreContent.Instance.GetStoreItemText(item, quantity)
            : QVLanguage.Strings.Format("MAILBOX_ITEM_NOT_FOUND", TitleOf(item));

    public static void Alert(string textId, string item)
        => Dialog_Message.ShowMessage(QVLanguage.Strings.GetString("MAILBOX_ALERT"), QVLanguage.Strings.Format(textId, TitleOf(item)));
}
