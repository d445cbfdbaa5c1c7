using Form = System.Collections.Generic.OrderedDictionary<string, string>;

namespace Farlane.Game;

public sealed partial class API
{
    readonly Dictionary<string, CloudData?> playerData = [];

    public delegate void OnDataDone(int resCode, string resMessage, CloudData? data);

    /// <summary>Without a connection it answers success with the copy on the device.</summary>
    public void CloudLoad(string key, OnDataDone onDone)
    {
        if (!FeatureEnable(Feature.CloudSave))
        {
            onDone(FEATURE_DISABLE_CODE, FEATURE_DISABLE_MESSAGE, null);
            return;
        }
        CloudData? local = LocalLoad(key);
        if (!IsConnect)
        {
            client.Invoke(() => onDone(0, "OK", local), delay: false);
            return;
        }
        SendData<ResLoadData>("Load", "/api/data/load/", DataForm(key), local, onDone, reply => LocalSave(key, RecordOf(reply)));

        // The server leaves the text out when the checksum says that the device has it. One that sends a text has a save, dated or not.
        CloudData? RecordOf(ResLoadData reply)
        {
            string? text = string.IsNullOrEmpty(reply.data) ? null : reply.data;
            if (text is null && reply.updated == 0)
                return null;
            return new CloudData(key, text ?? local?.Data ?? "", reply.updated, reply.checksum ?? "");
        }
    }

    public void CloudSave(string key, string data, OnDataDone onDone)
    {
        if (!CanChangeCloud(onDone))
            return;
        Form form = DataForm(key);
        form["data"] = data;
        SendData<ResSaveData>("Save", "/api/data/save/", form, local: null, onDone,
            reply => LocalSave(key, new CloudData(key, data, reply.updated, reply.checksum ?? "")));
    }

    /// <summary>On success the whole local game is wiped too, when the device had a copy of the record.</summary>
    public void CloudDeleteData(string key, OnDataDone onDone)
    {
        if (!CanChangeCloud(onDone))
            return;
        Form form = DataForm(key);
        form["pf_player_id"] = PlayFabManager.ID ?? "";
        SendData<ResDeleteData>("Delete", "/api/data/delete/", form, LocalLoad(key), onDone, _ => LocalDelete(key));
    }

    /// <summary>Null when nothing is stored, or nothing that can be read.</summary>
    public CloudData? LocalLoad(string key)
    {
        if (playerData.TryGetValue(key, out CloudData? cached))
            return cached;
        if (client.LoadData(MirrorOf(key))?.Split('|', 3) is not [var stamp, var checksum, var data] || !long.TryParse(stamp, out long updated))
            return null;
        return playerData[key] = new CloudData(key, data, updated, checksum);
    }

    public CloudData? LocalSave(string key, CloudData? data)
    {
        // The checksum alone would not do: some servers send none, or always the same.
        if (playerData.GetValueOrDefault(key) is { } cached && cached.Checksum == data?.Checksum && cached.Data == data.Data)
            return cached;
        client.SaveData(MirrorOf(key), data is null ? "" : $"{data.Updated}|{data.Checksum}|{data.Data}");
        return playerData[key] = data;
    }

    /// <summary>The record leaves the cache too, or the deleted data would be loaded again from there.</summary>
    public CloudData? LocalDelete(string key)
    {
        if (playerData.Remove(key, out CloudData? cached) && cached is not null)
            client.DeleteData(MirrorOf(key));
        return cached;
    }

    string MirrorOf(string key) => $"d_{playerId}_{key}";

    Form DataForm(string key)
    {
        Form form = WithToken([]);
        form["key"] = key;
        return form;
    }

    /// <summary>Tells the caller why when it cannot.</summary>
    bool CanChangeCloud(OnDataDone onDone)
    {
        if (!FeatureEnable(Feature.CloudSave))
            onDone(FEATURE_DISABLE_CODE, FEATURE_DISABLE_MESSAGE, null);
        else if (!IsConnect)
            onDone(NO_CONNECTION_CODE, NO_CONNECTION_MESSAGE, null);
        else
            return true;
        return false;
    }

    void SendData<T>(string what, string endpoint, Form form, CloudData? local, OnDataDone onDone, Func<T, CloudData?> take)
        where T : ISecureRes
    {
        if (local is not null)
            form["checksum"] = local.Checksum;
        client.Log($"BEGIN {what} Data");
        SendWithToken<T>(endpoint, form, "key", reply =>
        {
            CloudData? data = reply.code == 0 ? take(reply.data!) : null;
            client.Invoke(() => onDone(reply.code, reply.Text, data), delay: false);
            client.Log($"END {what} Data");
        });
    }
}
