namespace Farlane.Game;

/// <summary>What the backend says about this release. Not signed, so any member may be missing.</summary>
public sealed class ResAppConfig : ResponseData
{
    /// <summary>Numbers of <see cref="API.Feature"/>.</summary>
    public List<int>? features;
    public string? update_link;
    public string? update_version;

    /// <summary>This release may no longer be played.</summary>
    public bool disable;
    public List<LeaderboardConfig> leaderboards = [];
    public string? playfab_id;
}
