namespace Farlane.Game;

/// <summary>Stands in: the page that offers a revive. Without it none is offered.</summary>
public sealed class MenuReviveScreen
{
    public static int RevivesRequired { get; set; }

    /// <summary>For tests of the flow, until the page's own rules exist.</summary>
    public static bool IsOffered { get; set; }

    public static bool ShouldFreeReviveShow() => false;

    public static bool ShouldVKRReviveShow(bool isFreeShown) => IsOffered;

    public static bool ShouldAdReviveShow(bool isFreeShown) => false;
}
