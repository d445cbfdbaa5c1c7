using System.Text.Json;
using eProperty = Farlane.Game.SaveGameTools.eProperty;

namespace Farlane.Game;

/// <summary>The part of the save that travels: its upload, its download, and its taking the place of the local one.</summary>
public sealed class CloudStore
{
    public const string CloudMainRoot = "d", TimeStampProperty = "TimeStamp";

    /// <summary>What the cloud was last known to hold of this device, since this start of the game.</summary>
    List<eProperty> backupeProperty = [];

    public CloudStore() => PropertyStore.AddLoadDelegateEvent(GetDataFromCloud);

    public enum ReturnState
    {
        Process,
        Fail,
        Success,
        NoData,
    }

    /// <summary>The record that was last downloaded, or built for an upload.</summary>
    public static CloudData CurrentCloudData { get; set; } = new([]);

    /// <summary>The last upload has failed, so the cloud may still hold what was there before.</summary>
    public bool IsUploadDue { get; private set; }

    public IEnumerator LoadDataFromCloud(Action<ReturnState>? onComplete)
    {
        ReturnState result = ReturnState.Process;
        API.Instance.CloudLoad(CloudMainRoot, (code, message, slot) => result = TakeDownload(code, message, slot?.Data));
        while (result == ReturnState.Process)
            yield return null;
        onComplete?.Invoke(result);
    }

    public IEnumerator SaveDataToCloud(Action<ReturnState>? onComplete)
    {
        while (!SaveGameTools.IsReadyToUse)
            yield return null;
        CloudRestore.KeepPaidGoods(CurrentCloudData);

        // The record lists what was paid for, so another device would never give it again.
        while (StorePurchases.IsHandingOver)
            yield return null;
        SavePast.Join(CurrentCloudData);
        eProperty[] values = [.. CurrentValues()];
        var record = new CloudData(values, API.Instance.ServerTime, SavePast.With(values), Machine.Id);

        // Without a connection nothing is sent, and the download was only the device's copy of the slot.
        if (API.Instance.IsConnect)
            SavePast.Note(record);
        CurrentCloudData = record;
        PropertyStore.Store(TimeStampProperty, record.TimeStamp);
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);

        ReturnState result = ReturnState.Process;
        API.Instance.CloudSave(CloudMainRoot, JsonSerializer.Serialize(record), (code, message, _) =>
        {
            result = code == 0 ? ReturnState.Success : ReturnState.Fail;
            if (code == 0)
            {
                NoteUploaded(record);
                return;
            }
            IsUploadDue = true;
            Log.Info($"CloudSave fail {code}:{message}");
        });
        while (result == ReturnState.Process)
            yield return null;
        onComplete?.Invoke(result);
    }

    public void ForceSaveDataToCloud(Action<bool>? onComplete)
        => Community.Instance.StartRoutine(SaveDataToCloud(result => onComplete?.Invoke(result == ReturnState.Success)));

    public void ForceSaveDataNullToCloud(Action<bool>? onComplete)
        => API.Instance.CloudSave(CloudMainRoot, "", (code, _, _) => onComplete?.Invoke(code == 0));

    /// <summary>The save that is replaced is put aside first.</summary>
    public IEnumerator LoadGameFromCloud(Action? onComplete)
    {
        while (!PropertyStore.IsReady)
            yield return null;
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);

        // A save that could not be opened at the start may be sound, and within reach by now.
        if (PropertyStore.HasFailedToRead)
            PropertyStore.Load(loadDelegates: false);
        PropertyStore.SetCopyAside();
        string[] paid = PaidGoods.List;
        PropertyStore.SaveAfter(() =>
        {
            PropertyStore.Load(loadDelegates: true);
            PaidGoods.TakeOver(paid);
        });
        StoreChanges.Announce();
        onComplete?.Invoke();

        // The cloud shall know what this device holds now, even if it is not played until long after the other one.
        Community.ReSyncData();
    }

    /// <summary>The cloud's save goes on from this one, so nothing would be lost to it. Of a save that could not be read nobody knows.</summary>
    public static bool HasCloudGoneOn() => !PropertyStore.HasFailedToRead && SavePast.IsContinued(CurrentValues(), CurrentCloudData);

    /// <summary>The player has done nothing here since the save was last uploaded, or taken over.</summary>
    public static bool IsUntouched() => SavePast.Contains(new CloudData([.. CurrentValues()]));

    /// <summary>
    /// The download is this very save, and says that this device holds it. Sending it again would push out the save before, which the
    /// server keeps. The answer to the last upload may have been lost.
    /// </summary>
    public bool IsUpToDate()
    {
        List<eProperty> values = CurrentValues();
        if (!values.ToHashSet().SetEquals(CurrentCloudData.MainValue) || !SavePast.IsHeldHere(values, CurrentCloudData))
            return false;
        NoteUploaded(CurrentCloudData);
        return true;
    }

    public bool IsMainValueChange() => !CurrentValues().ToHashSet().SetEquals(backupeProperty);

    void NoteUploaded(CloudData record)
    {
        IsUploadDue = false;
        backupeProperty = [.. record.MainValue];
    }

    static bool GetDataFromCloud()
    {
        CloudRestore.Apply(CurrentCloudData);
        SavePast.Note(CurrentCloudData);
        return true;
    }

    static List<eProperty> CurrentValues()
    {
        PropertyStore.CollectFromOwners();
        List<SaveGameTools.NameCategoryPair> travelling = [];
        SaveGameTools.BuildListOfBenefit(travelling);
        List<eProperty> values = [];
        SaveGameTools.PopulateSaveGameWithFilter(travelling.Select(benefit => benefit.m_name), values);
        return values;
    }

    static ReturnState TakeDownload(int code, string message, string? text)
    {
        if (code == 0 && string.IsNullOrEmpty(text))
        {
            CurrentCloudData = new([]);
            return ReturnState.NoData;
        }
        if (code == 0 && Parse(text!) is { } record)
        {
            CurrentCloudData = record;
            return ReturnState.Success;
        }
        Log.Info($"CloudLoad fail {code}:{(code == 0 ? "the text is no record" : message)}");
        return ReturnState.Fail;
    }

    static CloudData? Parse(string text)
    {
        try
        {
            return JsonSerializer.Deserialize<CloudData>(text) is { MainValue: [_, ..] values } record
                && values.All(value => value is { m_name: not null, m_value: not null })
                    ? record
                    : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <param name="TimeStamp">Seconds since 1970 on the server's clock, at the upload.</param>
    /// <param name="Past">See <see cref="SavePast"/>. Older records have neither this nor the device.</param>
    public sealed record CloudData(eProperty[] MainValue, long TimeStamp = 0, string? Past = null, string? Device = null);
}
