namespace Farlane.Sdks;

/// <summary>What a script or a developer can make the local services do, and what they were asked.</summary>
public interface ISwitchboard
{
    IReadOnlyList<Switch> All { get; }

    /// <summary>The latest ones, oldest first.</summary>
    IReadOnlyList<ServiceCall> Calls { get; }

    /// <summary>Empty for an action.</summary>
    string Get(string name);

    /// <summary>Null, or what is wrong with it.</summary>
    string? Set(string name, string value);

    /// <summary>Writes down the switches that are not at their default, for the next start.</summary>
    void Keep();
}
