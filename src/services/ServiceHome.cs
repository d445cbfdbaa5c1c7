using Microsoft.Data.Sqlite;

namespace Farlane.Services;

/// <summary>What outlives a start of the game: the servers' folder and, in a script or test, the switches, faults and calls so far.</summary>
public sealed class ServiceHome
{
    ServiceHome(string? folder, bool isScripted, Random? chance)
    {
        Folder = folder;
        IsScripted = isScripted;
        Dice = new Dice(chance);
    }

    /// <summary>Null keeps the database in memory.</summary>
    public string? Folder { get; }

    /// <summary>Nobody sleeps and nobody is asked: answers are held to simulated time, and switches stand in for the player.</summary>
    public bool IsScripted { get; }

    public Dice Dice { get; }
    public Faults Faults { get; } = new();
    public CallList Calls { get; } = new();

    /// <summary>Served in place of the shipped files, by names like "config/state_default.lson".</summary>
    public MemoryFiles Overlay { get; } = new();

    internal Dictionary<string, string> SwitchValues { get; } = [];

    /// <summary>The database of a home without a folder, which would be gone with its connection.</summary>
    internal SqliteConnection? Memory { get; set; }

    public static ServiceHome ForPlayer(string folder) => new(folder, isScripted: false, chance: null);

    public static ServiceHome ForScript(string? folder, Random chance) => new(folder, isScripted: true, chance);
}
