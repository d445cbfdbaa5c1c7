namespace Farlane.Game;

/// <summary>Asks by which route a purchase for money is paid, when the backend offers more than one.</summary>
public sealed class Dialog_Choose_Payment : DialogRoot
{
    Action<ChooseStoreType>? callbackAction;
    ChooseStoreType m_answer;

    public enum ChooseStoreType
    {
        None,
        MotraIAP,
        PayTm,
    }

    /// <summary>Null until the game's scenes are loaded.</summary>
    public static Dialog_Choose_Payment Instance { get; private set; } = null!;

    /// <summary>The route of the platform's own store.</summary>
    public static TransactionBackup.StoreType PlatformRoute
        => Platform.IsIPhone ? TransactionBackup.StoreType.Apple : TransactionBackup.StoreType.Google;

    /// <summary>Null when the player did not choose.</summary>
    public static TransactionBackup.StoreType? RouteOf(ChooseStoreType answer) => answer switch
    {
        ChooseStoreType.MotraIAP => PlatformRoute,
        ChooseStoreType.PayTm => TransactionBackup.StoreType.PayTm,
        _ => null,
    };

    /// <summary>Answers once: inside the call, or when the dialog has closed. An earlier caller who still waits is answered None.</summary>
    public void DoChoosePayment(Action<ChooseStoreType> callBack)
    {
        if (API.Instance?.FeatureEnable(API.Feature.PayTM) != true)
        {
            callBack(ChooseStoreType.MotraIAP);
            return;
        }
        Answer();
        callbackAction = callBack;
        DialogStack.ShowDialog(Identifier);
    }

    public void OnButtonGooglePay() => Choose(ChooseStoreType.MotraIAP);

    public void OnButtonPayTm() => Choose(ChooseStoreType.PayTm);

    public override void Hide()
    {
        base.Hide();
        Answer();
    }

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
    }

    void Choose(ChooseStoreType answer)
    {
        m_answer = answer;
        Dismiss();
    }

    void Answer()
    {
        Action<ChooseStoreType>? callback = callbackAction;
        ChooseStoreType answer = m_answer;
        callbackAction = null;
        m_answer = ChooseStoreType.None;
        callback?.Invoke(answer);
    }
}
