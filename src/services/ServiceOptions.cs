namespace Farlane.Services;

/// <summary>What the start-up tells the local services.</summary>
public sealed record ServiceOptions
{
    /// <summary>Answers what only the machine knows: folders, language and country.</summary>
    public required IPlatformBridge Desktop { get; init; }
    public required IClock Clock { get; init; }

    /// <summary>The game's content, of which "server/" and "cdn/" are served.</summary>
    public required IFiles Content { get; init; }

    /// <summary>Signs requests. In Base64, like the next two.</summary>
    public required string ClientSecret { get; init; }

    /// <summary>Signs replies.</summary>
    public required string ServerSecret { get; init; }

    /// <summary>Signs receipts.</summary>
    public required string StoreSecret { get; init; }

    /// <summary>False when the settings name real servers only.</summary>
    public bool Listens { get; init; } = true;

    /// <summary>0 lets the system pick one.</summary>
    public int Port { get; init; }
}
