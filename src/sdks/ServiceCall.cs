namespace Farlane.Sdks;

/// <summary>One request to a server, an SDK or a Java class. Its secrets are masked.</summary>
/// <param name="Name">"api:/api/time/", "purchasing.restore" or "java:ZVGlobal.OpenURL".</param>
/// <param name="Code">The reply's own code, or the HTTP status where it has none.</param>
/// <param name="Answer">What a Java method returned, or the fault that was played.</param>
public sealed record ServiceCall(string Name, IReadOnlyDictionary<string, string> Fields, int Code, string? Answer = null);
