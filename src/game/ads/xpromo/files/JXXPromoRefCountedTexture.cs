namespace Farlane.Game;

/// <summary>A picture in a pool, and how many show it.</summary>
public sealed record JXXPromoRefCountedTexture(string Name, Texture Texture)
{
    public int RefCount { get; set; }
}
