namespace Farlane.Game;

public static class SceneIdentifiers
{
    public const string Boot = "s_boot";
    public const string PluginConfig = "s_pluginConfig";
    public const string Global = "s_global";
    public const string Store = "s_store";
    public const string TrackGeneral = "s_track_general";
    public const string Game = "s_game";
    public const string Gui = "s_gui";
    public const string Skydome = "s_skydome";

    /// <summary>The debug page, the cheats and the read-outs. A development build loads it over the game.</summary>
    public const string Debug = "s_debug";

    /// <summary>What the boot loads, in this order.</summary>
    public static IReadOnlyList<string> OfTheGame => [PluginConfig, Global, Store, TrackGeneral, Game, Gui];

    /// <summary>The id under which <see cref="FeatureSupport"/> says whether this machine shows a scene.</summary>
    public static string GetFeatureID(string sceneID) => $"{sceneID} Scene";
}
