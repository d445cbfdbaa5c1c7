namespace Farlane.Game;

/// <summary>The tags by which code finds objects of the scenes.</summary>
public static class Tags
{
    public const string TopLevelKestro = "TopLevelKestro";
    public const string CharacterImportRoot = "CharacterImportRoot";
    public const string CharacterMesh = "CharacterMesh";
    public const string BoneRoot = "BoneRoot";
    public const string KestroScoreAnchor = "KestroScoreAnchor";

    public const string GameCamera = "GameCamera";
    public const string HudCamera = "HudCamera";

    public const string Movable = "Movable";
    public const string MovableOnlyInY = "MovableOnlyInY";
    public const string WaterTopMap = "WaterTopMap";
    public const string WaterTop = "WaterTop";
    public const string WaterBottom = "WaterBottom";
    public const string RollObstacles = "RollObstacles";
    public const string EndGap = "EndGap";

    public const string MenuRoot = "Menu Root";
    public const string DialogRoot = "Dialog Root";
    public const string OverlayRoot = "Overlay Root";
    public const string OutsideSafeZone = "UI_OutsideSafeZone";

    public const string BossRoot = "BossRoot";
    public const string BossRenderer = "BossRenderer";
    public const string BossVehicleRenderer = "BossVehicleRenderer";
}
