namespace Farlane.Game;

public static class MirnDictionaryExtensions
{
    /// <summary>The order of the pairs decides which key a seed draws, so keep them in an <see cref="OrderedDictionary{TKey, TValue}"/>.</summary>
    public static TKey? RandomElementByWeight<TKey>(this OrderedDictionary<TKey, float> weights) where TKey : notnull
    {
        float total = 0;
        foreach (float weight in weights.Values)
            total += weight;

        float drawn = Chance.Share * total, sum = 0;
        foreach ((TKey key, float weight) in weights)
        {
            sum += weight;
            if (sum >= drawn)
                return key;
        }
        return default;
    }
}
