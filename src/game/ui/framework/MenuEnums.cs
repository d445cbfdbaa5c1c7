namespace Farlane.Game;

/// <summary>The pages. Each value is the <see cref="CRC32"/> of its own name.</summary>
public enum MenuEnums
{
    /// <summary>No page; a move to it goes back one.</summary>
    none = 0,
    menu_boosters = 1613290664,
    menu_count_down = -1398791429,
    menu_credits = 909325119,
    menu_daily_challenge = -1779940976,
    menu_daily_rewards = 1879008682,
    menu_debug = 49716031,
    menu_game_over = -1185523778,
    menu_game_over_interstitial = 735485492,
    menu_leaderboard = -1892830240,
    menu_leaderboard_overall = 1660373672,
    menu_main = -2003254571,
    menu_missions = -413176297,
    menu_options = -1492051770,
    menu_pause = -1177989515,
    menu_post_run_missions = 1983628441,
    menu_revive_continue = -418676464,
    menu_stats = 957659954,
    menu_store_characters = -687858717,
    menu_store_free_rings = -728241494,
    menu_store_power_ups = 1414657814,
    menu_store_rings = 1239052381,
    menu_store_upgrades = 1050223908,
    menu_store_wallpapers = -1003852959,
    menu_support = -148895260,
    menu_wheel_of_fortune = 1013676023,
}
