/*
 * Hooks the payment gateway into the store: Start registers the handle through its base, Init
 * reports an empty text at once, and Purchase hands the gateway its data or reports that none
 * exists.
 */
namespace Farlane.Game;

/// <summary>Pays through the platform's payment gateway.</summary>
public sealed class PayTmHandle : StorePluginHandle
{
    public override void Init(Action<string?> callBack) => callBack("");

    public override void Purchase(string data, Action<string?> callBack)
    {
        if (Loop.Doors.Platform.Sdk<IPaymentGateway>() is { } gateway)
            gateway.Pay(data, isAwaited: () => !StorePurchases.HasPayerLeft, callBack);
        else
            callBack("There is no payment gateway");
    }

    protected override void Start() => OnConstructor(this);
}
