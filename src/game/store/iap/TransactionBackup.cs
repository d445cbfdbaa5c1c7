using System.Text.Json;

namespace Farlane.Game;

/// <summary>One file for each payment that has begun and not ended, so that a crash or a silent server loses nobody's money.</summary>
public sealed partial class TransactionBackup
{
    public const int CurrentSaveFormat = 1;

    [Kept]
    static readonly JsonSerializerOptions s_format = new() { IncludeFields = true, WriteIndented = true, RespectNullableAnnotations = true };

    readonly string folderBackup = $"{ZVPlugin.GetInternalStoragePath()}/TransactionBackupVer2";

    public TransactionBackup() => Log.Info("IAP folder transaction: " + folderBackup);

    static IFiles Files => Loop.Doors.Files;

    /// <summary>A product's id names a folder.</summary>
    public static bool IsSafeName(string name)
        => name != "" && !name.StartsWith('.') && !name.Contains("..") && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '.' or '_' or '-');

    public static string ToJson(PayTmMetaData fields) => JsonSerializer.Serialize(fields, s_format);

    /// <summary>Null when the text is no set of gateway fields.</summary>
    public static PayTmMetaData? ParseGatewayFields(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<PayTmMetaData>(text, s_format);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The unfinished payment of that product and route, or a new one; null when a new one cannot be written down.</summary>
    public TransactionDetail? TransactionBackupChecking(string sku, StoreType storeType, Goods? goods)
    {
        Log.Info("IAP TransactionBackupChecking::sku::" + sku);
        return Unfinished(sku).Find(detail => detail.HeaderData.CurrentStoreType == storeType) ?? CreateNewBackup(storeType, sku, goods);
    }

    /// <summary>A payment that was broken off may have promised something else. False when this one cannot be written down.</summary>
    public bool Promise(TransactionDetail detail, Goods? goods)
    {
        string text = $"{goods}";
        if (detail.HeaderData.Goods == text)
            return true;
        detail.HeaderData.Goods = text;
        return OverwriteData(detail);
    }

    /// <summary>Files of payments that have ended are deleted on the way, damaged ones set aside.</summary>
    public List<TransactionDetail> Unfinished(string sku)
    {
        List<TransactionDetail> details = [.. Files.List(FolderOf(sku)).Where(IsBackupFile).Select(path => GetDataFromFile(path, sku)).OfType<TransactionDetail>()];
        List<TransactionDetail> ended = details.FindAll(detail => detail.Step is TransactionState.DeleteBackup or TransactionState.CloseTransactionFail);
        ended.ForEach(detail => RemoveTransaction(detail));
        return [.. details.Except(ended)];
    }

    /// <summary>False when the file could not be written; the payment can go on from memory.</summary>
    public bool ChangeState(TransactionDetail transactionDetail, TransactionState state, TransactionStateResult result)
    {
        transactionDetail.CurrentProcessData.State = state;
        transactionDetail.CurrentProcessData.Result = result;
        return OverwriteData(transactionDetail);
    }

    public bool OverwriteData(TransactionDetail transactionDetail)
    {
        var store = new TransactionStore
        {
            HeaderData = transactionDetail.HeaderData,
            CurrentProcessData = transactionDetail.CurrentProcessData,
            JsonPurchase = transactionDetail.BackupPurchase.Serialize(),
            BackupPayTmMData = transactionDetail.BackupPayTmMData,
        };
        string path = PathOf(transactionDetail);
        Log.Info($"IAP file Path to SaveDataToFile::{path}::{transactionDetail.Sku}::{transactionDetail.HeaderData.Guid}");
        return TryChange(path, path =>
        {
            // The next start would refuse a receipt that was signed under a key that is not on the disk.
            Secrets.Store();
            Files.WriteText(path, JsonSerializer.Serialize(store, s_format));
        });
    }

    /// <summary>False when the file could not be deleted.</summary>
    public bool RemoveTransaction(TransactionDetail transactionDetail) => TryChange(PathOf(transactionDetail), Files.Delete);

    static bool IsBackupFile(string path) => !Path.HasExtension(path);

    static bool TryChange(string path, Action<string> change)
    {
        try
        {
            change(path);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{path} could not be changed: {fault.Message}");
            return false;
        }
    }

    static TransactionDetail Parse(string text)
    {
        try
        {
            return new TransactionDetail(JsonSerializer.Deserialize<TransactionStore>(text, s_format) ?? throw new JsonException());
        }
        catch (JsonException)
        {
            throw new FormatException("it is no payment");
        }
    }

    TransactionDetail? CreateNewBackup(StoreType storeType, string sku, Goods? goods)
    {
        var detail = new TransactionDetail(new TransactionStore
        {
            HeaderData =
            {
                SaveFormatVersion = CurrentSaveFormat,
                Guid = $"{Guid.NewGuid()}",
                CurrentStoreType = storeType,
                StoreId = sku,
                Goods = $"{goods}",
            },
            CurrentProcessData = { Result = TransactionStateResult.Success },
            JsonPurchase = Purchase.CreateFromSku(sku).Serialize(),
        });
        return OverwriteData(detail) ? detail : null;
    }

    TransactionDetail? GetDataFromFile(string path, string sku)
    {
        if (MirroredFile.ReadOrSetAside(path, Parse) is not { } detail)
            return null;

        // Where the file lies decides where it is written, never what it says.
        detail.HeaderData.Guid = Path.GetFileName(path);
        detail.HeaderData.StoreId = sku;

        // A file of an earlier build promises nothing, and brings what the product brings now.
        if (detail.HeaderData.Goods == "")
            detail.HeaderData.Goods = sku;
        UpdateVersionFormat(detail);
        return detail;
    }

    /// <summary>The first format knew no routes.</summary>
    void UpdateVersionFormat(TransactionDetail detail)
    {
        if (detail.HeaderData.SaveFormatVersion >= CurrentSaveFormat)
            return;
        detail.HeaderData.SaveFormatVersion = CurrentSaveFormat;
        detail.HeaderData.CurrentStoreType = Dialog_Choose_Payment.PlatformRoute;
        OverwriteData(detail);
    }

    string FolderOf(string sku) => IsSafeName(sku) ? $"{folderBackup}/{sku}" : throw new ArgumentException("It is no product id", nameof(sku));

    string PathOf(TransactionDetail detail) => $"{FolderOf(detail.Sku)}/{detail.HeaderData.Guid}";
}
