namespace Farlane.Sdks;

/// <summary>A second way to pay, beside the platform's store.</summary>
public interface IPaymentGateway
{
    /// <summary>Takes the backend's fields as JSON. Answers once: an empty text when paid, else what went wrong.</summary>
    /// <param name="isAwaited">Asked right before the sheet opens, which stays away when the player no longer expects it.</param>
    void Pay(string fields, Func<bool> isAwaited, Action<string> done);
}
