using Farlane.Engine;
using Farlane.Services;
using Farlane.Window;

namespace Farlane;

/// <summary>What differs between the player's game, a script's and a test's: window, files, clock, and what would leave the machine.</summary>
public sealed record Surroundings
{
    public required IWindow Window { get; init; }
    public required IFiles Files { get; init; }
    public required IClock Clock { get; init; }

    /// <summary>Takes the requests for other machines.</summary>
    public required IWeb Internet { get; init; }

    /// <summary>Of the local services. Null runs the game without them, as "platform": "none" in the settings does.</summary>
    public ServiceHome? Services { get; init; }

    /// <summary>0 lets the system pick one.</summary>
    public int ServicesPort { get; init; }

    public ISpeaker Speaker { get; init; } = new SilentSpeaker();
    public ITypesetter Typesetter { get; init; } = new PlainTypesetter();
    public IPictures Pictures { get; init; } = new PlainPictures();
    public SystemLocale Locale { get; init; } = new("en", "US");
    public Action<LogLine> Log { get; init; } = new Doors().Log;
}
