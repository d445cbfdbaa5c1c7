namespace Farlane.Sdks;

/// <summary>A second way to pay, beside the platform's store.</summary>
public interface IPaymentGateway
{
    /// <summary>Takes the backend's fields as JSON. Answers once: an empty text when paid, else what went wrong.</summary>
    void Pay(string fields, Action<string> done);
}
