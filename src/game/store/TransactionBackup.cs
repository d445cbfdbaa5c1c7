namespace Farlane.Game;

/// <summary>Stands in: a payment on its way.</summary>
public sealed class TransactionBackup
{
    public enum StoreType
    {
        Google,
        Apple,
        PayTm,
    }
}
