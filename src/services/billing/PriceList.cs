using System.Globalization;

namespace Farlane.Services;

/// <summary>The shop's products, from server/prices.lson.</summary>
public sealed class PriceList
{
    readonly Dictionary<(string Root, string Key), string> m_values = [];

    internal PriceList(ServerFiles files)
    {
        string root = "";
        foreach (string line in (files.FindText("prices.lson") ?? "").Split('\n', StringSplitOptions.TrimEntries))
        {
            if (line is ['[', .. var name, ']'])
                root = name;
            else if (line.Split('=', 2, StringSplitOptions.TrimEntries) is [var key, var value])
                m_values[(root, key)] = value;
        }
    }

    public string CurrencyCode => m_values.GetValueOrDefault(("currency", "code"), "USD");

    public static string AsNumber(decimal price) => price.ToString("0.00", CultureInfo.InvariantCulture);

    /// <summary>Null for a product that the shop does not have.</summary>
    public decimal? PriceOf(string product)
        => decimal.TryParse(m_values.GetValueOrDefault(("prices", product)), CultureInfo.InvariantCulture, out decimal price) ? price : null;

    /// <summary>An id in the string tables.</summary>
    public string TitleOf(string product) => m_values.GetValueOrDefault(("titles", product), "");

    public string AsText(decimal price) => m_values.GetValueOrDefault(("currency", "text"), "{0}").Replace("{0}", AsNumber(price));
}
