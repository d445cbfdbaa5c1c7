namespace Farlane.Game;

/// <summary>Stands in: the save in the cloud, which is empty.</summary>
public static class CloudStore
{
    public static Record CurrentCloudData { get; set; } = new([]);

    public static void ForceSaveDataToCloud(Action<bool>? onComplete) => onComplete?.Invoke(false);

    public sealed record Record(SaveGameTools.eProperty[] MainValue);
}
