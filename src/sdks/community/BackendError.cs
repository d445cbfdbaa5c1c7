namespace Farlane.Sdks;

/// <param name="Details">What is wrong with each field, when the service says so.</param>
public sealed record BackendError(string Endpoint, string Message, IReadOnlyDictionary<string, string[]>? Details = null);
