namespace Farlane.Game;

/// <summary>Stands in: the choice of a character.</summary>
public static class Carousel
{
    public static Characters.Type FrontCharacter { get; set; }
}
