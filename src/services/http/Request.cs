namespace Farlane.Services;

/// <param name="Fields">The form of a post, the query of any other request.</param>
public sealed record Request(string Path, IReadOnlyDictionary<string, string> Fields);
