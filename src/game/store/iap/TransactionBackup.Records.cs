namespace Farlane.Game;

public sealed partial class TransactionBackup
{
    /// <summary>The route of a payment.</summary>
    public enum StoreType
    {
        Google,
        Apple,
        PayTm,
    }

    /// <summary>The numbers are in the files.</summary>
    public enum TransactionState
    {
        CreateBackup = 0,
        NativeIapCheck = 1,
        DeleteBackup = 3,
        CreateTransaction = 4,
        CloseTransactionFail = 5,
        CloseTransactionSuccess = 6,
    }

    public enum TransactionStateResult
    {
        None,
        Success,
        Fail,
        TimeOut,
    }

    /// <summary>A payment as its file holds it. Field names are the file's keys.</summary>
    public sealed class TransactionStore
    {
        public TransactionHeaderData HeaderData = new();
        public TransactionProcessData CurrentProcessData = new();
        public string JsonPurchase = "";
        public PayTmMetaData BackupPayTmMData = new();
    }

    public sealed class TransactionHeaderData
    {
        public int SaveFormatVersion;
        public string Guid = "";

        /// <summary>The backend's id; empty until it has given one.</summary>
        public string TransactionId = "";
        public StoreType CurrentStoreType;
        public string StoreId = "";

        /// <summary>What the card promised, as a text of <see cref="Farlane.Game.Goods"/>.</summary>
        public string Goods = "";
    }

    public sealed class TransactionProcessData
    {
        public TransactionState State;
        public TransactionStateResult Result;
    }

    /// <summary>What the payment gateway needs. It may hold a phone number and an address: never log it.</summary>
    public sealed class PayTmMetaData
    {
        public string MID = "";
        public string ORDER_ID = "";
        public string CUST_ID = "";
        public string INDUSTRY_TYPE_ID = "";
        public string CHANNEL_ID = "";
        public string TXN_AMOUNT = "";
        public string WEBSITE = "";
        public string CALLBACK_URL = "";
        public string CHECKSUMHASH = "";
        public string MOBILE_NO = "";
        public string EMAIL = "";
    }

    /// <summary>A payment while it runs.</summary>
    public sealed class TransactionDetail(TransactionStore store)
    {
        public readonly TransactionHeaderData HeaderData = store.HeaderData;
        public readonly TransactionProcessData CurrentProcessData = store.CurrentProcessData;
        public Purchase BackupPurchase = Purchase.Deserialize(store.JsonPurchase);
        public PayTmMetaData BackupPayTmMData = store.BackupPayTmMData;

        public string Sku => HeaderData.StoreId;
        public TransactionState Step => CurrentProcessData.State;
        public TransactionStateResult Result => CurrentProcessData.Result;
        public bool UsesGateway => HeaderData.CurrentStoreType == StoreType.PayTm;

        /// <summary>What the player was charged under. The gateway charges under the backend's id.</summary>
        public string OrderId => UsesGateway ? HeaderData.TransactionId : BackupPurchase.OrderId ?? "";

        public bool IsCharged
            => BackupPurchase.HasOrder
                || Step == TransactionState.CloseTransactionSuccess
                || Step == TransactionState.NativeIapCheck && Result == TransactionStateResult.Success;
    }
}
