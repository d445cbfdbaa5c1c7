namespace Farlane.Game;

/// <summary>A payment system beside the platform's store. Its callbacks take the error, or an empty text for success.</summary>
public interface IStoreHandle
{
    void Init(Action<string?> callBack);

    void Purchase(string data, Action<string?> callBack);

    StorePluginHandle.StorePluginType GetCurrentStorePluginType();
}
