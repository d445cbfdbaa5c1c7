using static Farlane.Game.TransactionBackup;
using Outcome = Farlane.Game.TransactionBackup.TransactionStateResult;

namespace Farlane.Game;

// One payment: the backend opens a transaction, the player pays, the backend checks the receipt. Its file follows every step.
public sealed partial class IapManager
{
    /// <summary>The backend's words for a transaction that has ended: the money has come, there was none, or it went back.</summary>
    const int PaidResult = 1, ClosedResult = 2, RefundedResult = 3;

    const float SecondsToNextTry = 30;

    /// <summary>"PaymentFailed" gives no reason.</summary>
    const PaymentErrorCode NoErrorCode = (PaymentErrorCode)(-1);

    /// <summary>False when it is not taken; else it ends in "ProvideContent" or "PaymentFailed". A payment always buys one.</summary>
    public bool RequestPayment(string productId, StoreType storeType, int quantity)
    {
        if (GetStoreEntryBySku(productId) is null || currentState != State.Initialized)
            return false;

        // There may be room again on a disk that was full.
        if (!PropertyStore.IsOnDisk)
            PropertyStore.Save(PropertyStore.SaveMode.Immediate);

        Goods? goods = Goods.Parse(productId);

        // Whoever has paid and is still waiting is not asked to pay again, by whichever route.
        TransactionDetail? detail = FindInterrupted(productId).Find(MayBeCharged)
            ?? transactionBackup.TransactionBackupChecking(productId, storeType, goods);

        // One whose goods cannot be saved is still needed, and must not be settled twice.
        if (detail is null || PaidGoods.Has(detail.OrderId))
            return false;
        if (MayBeCharged(detail))
        {
            StartRoutine(SettleFirst(detail, storeType));
            return true;
        }
        if (!transactionBackup.Promise(detail, goods))
            return false;
        StartRoutine(RequestPaymentProcess(detail));
        return true;
    }

    /// <summary>The player has been charged for the product, and the backend has not confirmed it yet.</summary>
    public bool IsDeliveryOwed(string productId) => HasInterrupted(productId, payment => payment.IsCharged);

    /// <summary>True also when nobody has answered yet whether the player was charged.</summary>
    public bool MayBeOwed(string productId) => HasInterrupted(productId, MayBeCharged);

    /// <summary>A gateway leaves no receipt on the device; only the backend knows whether its sheet was answered.</summary>
    static bool MayBeCharged(TransactionDetail payment) => payment.IsCharged || payment is { UsesGateway: true, Step: TransactionState.NativeIapCheck };

    bool HasInterrupted(string productId, Predicate<TransactionDetail> match)
        => GetStoreEntryBySku(productId) is not null && FindInterrupted(productId).Exists(match);

    static Wait UntilAnswered(TransactionDetail detail) => Wait.Until(() => detail.Result != Outcome.None);

    /// <summary>The player was told that his goods come with this start, so what the backend does not answer is tried again.</summary>
    IEnumerator ResumeInterruptedPayments()
    {
        // Earlier, a report would only be answered with "No connection".
        yield return Wait.Until(() => StoreContent.StoreInitialised && API.Instance is { IsConnect: true, IsConfigReady: true });
        bool isAnswered = true;
        foreach (string productId in listStoreInventories.Keys)
        {
            // Each is looked for anew: while this waits, the player may bring one to its end.
            HashSet<string> tried = [];
            while (true)
            {
                while (currentState != State.Initialized || StoreUtils.IsStoreActive())
                    yield return null;
                if (FindInterrupted(productId).Find(payment => MayBeCharged(payment) && tried.Add(payment.HeaderData.Guid)) is not { } detail)
                    break;
                yield return Close(detail);

                // Without a word when nothing was charged: the player may be waiting for this to buy the same again.
                if (!Deliver(detail) && detail is { IsCharged: true, Result: Outcome.Fail })
                    DialogQueue.Add(() => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.FailedPurchase));
                isAnswered &= detail.Result != Outcome.None;
            }
        }
        if (isAnswered)
            yield break;
        yield return Wait.Seconds(SecondsToNextTry);
        StartRoutine(ResumeInterruptedPayments());
    }

    /// <summary>The product's unfinished payments, brought up to date with the platform's receipt and with the save.</summary>
    List<TransactionDetail> FindInterrupted(string productId)
    {
        List<TransactionDetail> payments = transactionBackup.Unfinished(productId);
        if (Handler.Find(productId) is { Receipt: not "" } product)
        {
            if (PaidGoods.Has(product.TransactionId))
                Confirm(productId, product.TransactionId);
            else if (payments.Find(payment => payment is { IsCharged: false, UsesGateway: false }) is { } paying)
                callbackProcessPurchaseSuccess(paying, product);
        }
        List<TransactionDetail> delivered = payments.FindAll(payment => PaidGoods.Has(payment.OrderId));
        delivered.ForEach(Forget);
        return [.. payments.Except(delivered)];
    }

    IEnumerator RequestPaymentProcess(TransactionDetail detail)
    {
        PaymentErrorCode failure = NoErrorCode;
        if (detail.Step == TransactionState.CreateBackup)
        {
            currentState = State.CreateBackup;
            MoveOn(detail, TransactionState.CreateTransaction);
            yield return null;
        }
        if (detail.Step == TransactionState.CreateTransaction)
        {
            currentState = State.CreateTransaction;
            if (detail.Result == Outcome.None)
                CreateTransaction(detail);
            yield return UntilAnswered(detail);
            bool isWritten = MoveOn(detail, detail.Result == Outcome.Success ? TransactionState.NativeIapCheck : TransactionState.CloseTransactionFail);

            // A gateway leaves no receipt, so without this id on the disk nobody would know of the charge after a kill.
            if (!isWritten && detail.UsesGateway)
                Answer(detail, Outcome.Fail);
        }
        if (detail.Step == TransactionState.NativeIapCheck)
        {
            currentState = State.NativeIapCheck;
            if (detail.Result == Outcome.None && StorePurchases.HasPayerLeft)
            {
                // The sheet would open over a run, or over a page on which nothing was bought.
                failure = PaymentErrorCode.ErrorPaymentCancelled;
                Answer(detail, Outcome.Fail);
            }
            else if (detail.Result == Outcome.None)
                NativeIapCheck(detail, () => failure = PaymentErrorCode.ErrorPaymentCancelled);
            yield return UntilAnswered(detail);
            Log.Info("IAP transactionDetail.CurrentProcessData.Result::" + detail.Result);

            // A gateway that fails may have charged all the same; that stays open until the backend has answered.
            if (detail.Result != Outcome.Success && !detail.UsesGateway)
                MoveOn(detail, TransactionState.CloseTransactionFail);
        }
        yield return Close(detail);
        End(detail, failure);
    }

    /// <summary>A new payment begins only when the backend says that this one was not charged, or was refunded.</summary>
    IEnumerator SettleFirst(TransactionDetail detail, StoreType storeType)
    {
        yield return Close(detail);
        bool isOver = detail.Result == Outcome.Fail && transactionBackup.RemoveTransaction(detail);
        if (!isOver || !RequestPayment(detail.Sku, storeType, 1))
            End(detail, NoErrorCode);
    }

    IEnumerator Close(TransactionDetail detail)
    {
        currentState = State.CloseTransaction;

        // The backend uses up the receipt, and the goods would be lost with the game unless the payment is on the disk.
        bool isWritten = MoveOn(detail, detail.IsCharged ? TransactionState.CloseTransactionSuccess : detail.Step);
        Log.Info("IAP transactionDetail.CurrentProcessData.State::" + detail.Step);
        if (isWritten || !detail.IsCharged)
            CloseTransaction(detail);
        else
            Answer(detail, Outcome.TimeOut);
        yield return UntilAnswered(detail);
        currentState = State.Initialized;
    }

    void End(TransactionDetail detail, PaymentErrorCode failure)
    {
        if (!Deliver(detail))
            EventDispatch.GenerateEvent("PaymentFailed", detail.Sku, failure);
    }

    /// <summary>False when there is nothing to deliver. Without an answer the file stays, for the next request or start.</summary>
    bool Deliver(TransactionDetail detail)
    {
        if (detail.Result == Outcome.Success && !PaidGoods.Has(detail.OrderId))
        {
            EventRequestSuccess(detail);
            return true;
        }
        if (detail.Result == Outcome.TimeOut)
            MoveOn(detail, detail.Step);
        else
            transactionBackup.RemoveTransaction(detail);
        return false;
    }

    bool MoveOn(TransactionDetail detail, TransactionState step) => transactionBackup.ChangeState(detail, step, Outcome.None);

    bool Answer(TransactionDetail detail, Outcome result) => transactionBackup.ChangeState(detail, detail.Step, result);

    void CreateTransaction(TransactionDetail detail)
    {
        if (detail.HeaderData.CurrentStoreType == StoreType.Apple)
            Answer(detail, Outcome.Success);
        else if (detail.UsesGateway)
            API.Instance.BeginPayTM(detail.Sku, OnOpened);
        else
        {
            Log.Info("IAP transactionDetail.HeaderData.CurrentStoreType::" + detail.Sku);
            API.Instance.BeginGoogleIAP(detail.Sku, OnOpened);
        }

        void OnOpened(int returnCode, string message, TopUpTransaction? transaction)
            => Answer(detail, OnTopUpCompleteCreateTransaction(returnCode, transaction, detail));
    }

    static Outcome OnTopUpCompleteCreateTransaction(int returnCode, TopUpTransaction? transaction, TransactionDetail detail)
    {
        if (returnCode == API.FEATURE_DISABLE_CODE)
            return Outcome.Success;
        if (transaction is null)
            return Outcome.TimeOut;
        Log.Info("IAP SetTransactionId:" + transaction.Id);
        detail.HeaderData.TransactionId = transaction.Id;
        if (detail.UsesGateway)
            detail.BackupPayTmMData = ParseGatewayFields(transaction.AdditionData ?? "") ?? detail.BackupPayTmMData;
        return transaction.Id == "" ? Outcome.Fail : Outcome.Success;
    }

    void NativeIapCheck(TransactionDetail detail, Action cancelled)
    {
        if (!detail.UsesGateway)
            Handler.BuyProductID(detail.Sku, product => callbackProcessPurchaseSuccess(detail, product), Failed);
        else if (listOptionStoreHandle.GetValueOrDefault(StorePluginHandle.StorePluginType.PayTm) is { } gateway)
            gateway.Purchase(ToJson(detail.BackupPayTmMData), error => Answer(detail, string.IsNullOrEmpty(error) ? Outcome.Success : Outcome.Fail));
        else
            Answer(detail, Outcome.Fail);

        void Failed(PurchaseFailure reason)
        {
            if (reason == PurchaseFailure.Cancelled)
                cancelled();
            Answer(detail, Outcome.Fail);
        }
    }

    /// <summary>False when the receipt is not on the disk, or is none: the store then refunds the order instead of closing it.</summary>
    bool callbackProcessPurchaseSuccess(TransactionDetail detail, StoreProduct product)
    {
        if (Purchase.FromReceipt(product.Receipt) is not { HasOrder: true } purchase || purchase.Sku != detail.Sku)
        {
            Log.Warning($"The receipt for {detail.Sku} cannot be used");
            Answer(detail, Outcome.Fail);
            return false;
        }
        Log.Info("IAP ProcessPurchase Payload Serialize::" + purchase);
        detail.BackupPurchase = purchase;
        return Answer(detail, Outcome.Success);
    }

    /// <summary>Success from here means that the goods are due.</summary>
    void CloseTransaction(TransactionDetail detail)
    {
        string id = detail.HeaderData.TransactionId;
        Purchase purchase = detail.BackupPurchase;
        if (id == "" || !detail.UsesGateway && !purchase.HasOrder)
            Answer(detail, detail.IsCharged ? Outcome.Success : Outcome.Fail);
        else if (detail.UsesGateway)
            API.Instance.CloseTransaction(id, OnClosed);
        else if (detail.HeaderData.CurrentStoreType == StoreType.Apple)
            API.Instance.ReportTransactionApple(id, detail.Sku, detail.OrderId, purchase.Receipt ?? "", OnClosed);
        else
            API.Instance.ReportTransactionGoogle(id, detail.Sku, detail.OrderId, purchase.OriginalJson ?? "", purchase.Signature ?? "", OnClosed);

        void OnClosed(int returnCode, string message, TopUpTransaction? transaction)
            => Answer(detail, OnTopUpCompleteCloseTransaction(returnCode, transaction, detail));
    }

    static Outcome OnTopUpCompleteCloseTransaction(int returnCode, TopUpTransaction? transaction, TransactionDetail detail)
    {
        if (returnCode == API.FEATURE_DISABLE_CODE)
            return detail.IsCharged ? Outcome.Success : Outcome.Fail;

        // A refusal bears no signature. The backend may have booked the payment all the same, so only its record ends it.
        return transaction?.Id != detail.HeaderData.TransactionId ? Outcome.TimeOut : transaction.Result switch
        {
            PaidResult => Outcome.Success,
            ClosedResult or RefundedResult => Outcome.Fail,
            _ => Outcome.TimeOut,
        };
    }

    /// <summary>The file goes last: a kill before that finds the order among the granted ones, and only deletes it.</summary>
    void EventRequestSuccess(TransactionDetail detail)
    {
        GameAnalytics.Instance.NewInAppPurchaseCompleted(detail.BackupPurchase, detail.HeaderData.CurrentStoreType, "1");
        GrantOrder(detail.Sku, detail.OrderId, Goods.Parse(detail.HeaderData.Goods), () =>
        {
            ProvidePurchase(detail.Sku, detail.OrderId, VerificationKey, "Spin or Video");
            PlayerStats.IncreaseStat(PlayerStats.StatNames.InAppPurchases_Total, 1);
        });
        Forget(detail);
    }

    /// <summary>Deletes the file of a delivered payment, unless the goods are nowhere else on the disk.</summary>
    void Forget(TransactionDetail detail)
    {
        if (PropertyStore.IsOnDisk)
            transactionBackup.RemoveTransaction(detail);
    }
}
