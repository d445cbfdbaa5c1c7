using System.Text.Json.Nodes;

namespace Farlane.Services;

/// <summary>A mail to send. A text like "###ID|argument" is looked up by the game in the player's language.</summary>
sealed record Mail(int Type, string Title, string Content, JsonArray Gifts)
{
    /// <summary>A letter waits in the mailbox; a notification pops up on the main menu.</summary>
    public const int Letter = 0, Notification = 1;

    public static JsonObject Gift(string item, int quantity) => new() { ["item"] = item, ["quantity"] = quantity };

    /// <summary>"0|Title|Text|Wumcoin*500,booster_ring_streak*2"; the gifts may be empty.</summary>
    public static Mail Parse(string line)
    {
        if (line.Split('|') is not [("0" or "1") and var type, var title, .. var text, var gifts] || text.Length == 0)
            throw new FormatException("TYPE|TITLE|TEXT|ITEM*NUMBER,… is wanted, with the type 0 or 1");
        JsonArray items = [.. gifts.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(ParseGift)];
        return new Mail(Switchboard.ReadNumber(type), title, string.Join('|', text), items);
    }

    static JsonNode ParseGift(string text)
        => text.Split('*') is [var item, var quantity] ? Gift(item, Switchboard.ReadNumber(quantity)) : Gift(text, 1);
}
