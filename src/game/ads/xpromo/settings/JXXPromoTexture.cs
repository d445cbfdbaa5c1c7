namespace Farlane.Game;

/// <summary>A picture on the server.</summary>
/// <param name="Resolution">Its size in pixels; for a play button its middle on the main picture, from the upper left.</param>
public sealed record JXXPromoTexture(string URL, Vector2 Resolution)
{
    /// <summary>A hash of the address, so that a changed picture comes under a new one.</summary>
    public string LocalFileName => Hash(URL).ToString("X");

    static int Hash(string text)
    {
        const int Seed = 5381, Mixer = 1566083941;
        int even = Seed, odd = Seed;
        for (int i = 0; i < text.Length && text[i] != 0; i++)
        {
            if (i % 2 == 0)
                even = unchecked(even * 33) ^ text[i];
            else
                odd = unchecked(odd * 33) ^ text[i];
        }
        return unchecked(even + odd * Mixer);
    }
}
