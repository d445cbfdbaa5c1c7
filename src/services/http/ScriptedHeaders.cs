namespace Farlane.Services;

/// <summary>In a script the server never sleeps. It says how late and slow it would have been, and the door acts that out.</summary>
public static class ScriptedHeaders
{
    /// <summary>Milliseconds of simulated time, or <see cref="Never"/>.</summary>
    public const string After = "Farlane-After";
    public const string Never = "never";

    /// <summary>Bytes a second; 0 is all at once.</summary>
    public const string Speed = "Farlane-Speed";
}
