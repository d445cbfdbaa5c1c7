namespace Farlane.Game;

/// <summary>The backend's record of one purchase.</summary>
/// <param name="AdditionData">Only from the call that opens it: what the payment gateway needs, as JSON.</param>
public sealed record TopUpTransaction(string Id, string ProductId, int Result, float Cash, bool Acknowledge, string? AdditionData);
