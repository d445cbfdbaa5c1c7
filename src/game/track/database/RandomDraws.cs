namespace Farlane.Game;

public static class RandomDraws
{
    public static float Between(this Random rng, float low, float high) => low + (high - low) * rng.NextSingle();

    /// <summary>One draw; each item comes as often as its share of the weights.</summary>
    public static T DrawByWeight<T>(this Random rng, List<T> items, Func<T, float> weightOf)
    {
        float rest = rng.NextSingle() * items.Sum(weightOf);
        foreach (T item in items)
        {
            rest -= weightOf(item);
            if (rest < 0)
                return item;
        }
        return items[^1];
    }
}
