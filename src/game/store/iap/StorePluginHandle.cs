/*
 * Lets a payment system join the IapManager: a derived component calls OnConstructor with itself,
 * then serves Init and Purchase, each of which answers through its callback.
 */
namespace Farlane.Game;

/// <summary>A component that brings another payment system to the <see cref="IapManager"/>.</summary>
public abstract class StorePluginHandle : Component, IStoreHandle
{
    /// <summary>
    /// Set in the authored data; GetCurrentStorePluginType returns it unchanged.
    /// </summary>
    [Authored] public StorePluginType CurrentPluginType;

    public enum StorePluginType
    {
        OpenIab,
        PayTm,
    }

    public abstract void Init(Action<string?> callBack);

    public abstract void Purchase(string data, Action<string?> callBack);

    public StorePluginType GetCurrentStorePluginType() => CurrentPluginType;

    protected static void OnConstructor(StorePluginHandle storeHandle) => IapManager.Instance.AddOptionalStoreHandle(storeHandle);
}
