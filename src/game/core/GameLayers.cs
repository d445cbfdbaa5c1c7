namespace Farlane.Game;

/// <summary>The layers of the game. Content writes their names, code uses the numbers.</summary>
public static class GameLayers
{
    public const int UI = 5;
    public const int Props = 8;
    public const int Underwater = 9;
    public const int Shoreline = 10;
    public const int TargetOcclusion = 15;
    public const int Runner = 16;
    public const int LostRing = 18;
    public const int RingBounce = 19;
    public const int WallRun = 20;
    public const int GapCollision = 24;
    public const int GapTrigger = 25;

    internal static Dictionary<string, int> ByName => new()
    {
        [nameof(UI)] = UI,
        [nameof(Props)] = Props,
        [nameof(Underwater)] = Underwater,
        ["shoreline"] = Shoreline,
        [nameof(TargetOcclusion)] = TargetOcclusion,
        [nameof(Runner)] = Runner,
        [nameof(LostRing)] = LostRing,
        [nameof(RingBounce)] = RingBounce,
        [nameof(WallRun)] = WallRun,
        [nameof(GapCollision)] = GapCollision,
        [nameof(GapTrigger)] = GapTrigger,
    };
}
