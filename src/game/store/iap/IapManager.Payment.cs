namespace Farlane.Game;

// Stands in: there is no backend to open a transaction with.
public sealed partial class IapManager
{
    public bool RequestPayment(string productId, TransactionBackup.StoreType storeType, int quantity) => false;

    static IEnumerator ResumeInterruptedPayments()
    {
        yield break;
    }
}
