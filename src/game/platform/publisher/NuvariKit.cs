namespace Farlane.Game;

/// <summary>Stands in: the way to the publisher's SDK, as far as analytics and the debug window use it. The platform's side is missing.</summary>
public sealed class NuvariKit
{
    INuvariKitDelegate? nuvariKitDelegate;

    public static NuvariKit INSTANCE => field ??= new NuvariKit();

    /// <summary>Without one, every operation does nothing.</summary>
    public INuvariKit? nuvariKit { get; set; }

    public void initNuvariKit(string objName) => nuvariKit?.initNuvariKit(objName);

    public INuvariKitDelegate? getDelegate() => nuvariKitDelegate;

    public void setDelegate(INuvariKitDelegate? receiver)
    {
        nuvariKitDelegate = receiver;
        nuvariKit?.setDelegate(receiver);
    }

    public void setGuid(string guid) => nuvariKit?.setGuid(guid);

    public void showMenu() => nuvariKit?.showMenu();

    public void trackEvent(string name, string category) => nuvariKit?.trackEvent(name, category);

    public void trackEvent(string name, string category, long value) => nuvariKit?.trackEvent(name, category, value);

    public void trackEvent(string name, string category, Dictionary<string, object?>? values) => nuvariKit?.trackEvent(name, category, values);

    public void trackPurchase(string productId, string currencyCode, double price, string purchaseData, string signature)
        => nuvariKit?.trackPurchase(productId, currencyCode, price, purchaseData, signature);

    /// <summary>Plays a callback, which only the implementation for developers can.</summary>
    public void SendMessage(string methodName, string value) => (nuvariKit as NuvariKit_MotraEditor)?.SendMessage(methodName, value);
}
