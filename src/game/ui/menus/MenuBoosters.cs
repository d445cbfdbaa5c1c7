namespace Farlane.Game;

/// <summary>Stands in: the page of the boosters, through which nobody has to be led.</summary>
public static class MenuBoosters
{
    public static bool s_FillBoosters { get; set; }
    public static bool FirstTimeHandHoldingDone => true;
}
