using static Farlane.Game.StoreContent;

namespace Farlane.Game;

/// <summary>Takes a code. Every valid one gives the same three things, and works once.</summary>
public sealed class Dialog_Redeem : TypingDialog
{
    const int StarRings = 100, Rings = 100;
    const string Item = "Free_Awaken";
    const int ShortestCode = 4;

    /// <summary>Of the codes that were sent lately and have brought nothing yet: "LANTERN.1f0c…".</summary>
    const string ClaimsProperty = "RedeemClaims";
    const int RememberedClaims = 20;

    /// <summary>No answer comes sooner, so that guessing is slow.</summary>
    static readonly Wait s_shortestCheck = Wait.RealSeconds(1);

    [Authored] QVButton m_button = null!;
    [Authored] SceneObject m_busy = null!;

    bool isInputAvailable = true;
    bool m_isCodeWrong;

    static string[] Claims => PropertyStore.ActiveProperties.GetList(ClaimsProperty);

    string Code => Field.Content.Trim().ToUpperInvariant();
    bool CanRedeem => isInputAvailable && Code.Length >= ShortestCode;

    protected override void Start()
    {
        base.Start();
        Field.Check = (_, _, typed) => char.IsAsciiLetterOrDigit(typed) || typed == '-' ? char.ToUpperInvariant(typed) : '\0';
    }

    public override void Show(object? parameters)
    {
        base.Show(parameters);
        Field.Content = "";
    }

    protected override void Step()
    {
        base.Step();
        if (!IsShowing)
            return;
        m_button.Interactable = CanRedeem;
        m_busy.Active = !isInputAvailable;
    }

    public override void Confirm() => TriggerRedeem();

    /// <summary>Whoever has another code types it in place of the wrong one.</summary>
    protected override void GoOnTyping()
    {
        if (m_isCodeWrong)
            Focus.Select(Field.Object);
        else
            base.GoOnTyping();
        m_isCodeWrong = false;
    }

    public void TriggerRedeem()
    {
        if (!CanRedeem)
            return;

        // Not the code itself, which whoever reads the log could use up.
        Log.Info($"Redeem code: {Code.Length} characters");
        if (API.Instance.IsConnect && Internet.ConnectionAvailable())
            StartRoutine(IECheckRedeemResult(Code));
        else
            TellNoConnection();
    }

    static void TellNoConnection() => Dialog_Message.Tell("DIALOG_FB_NO_CONNECTION_TITLE", "NO_INTERNET_CONNECTION");

    /// <summary>The same as before for a code whose answer was lost: the server then repeats it.</summary>
    static string ClaimFor(string redeemCode)
    {
        if (Array.Find(Claims, sent => sent.StartsWith($"{redeemCode}.", StringComparison.Ordinal)) is { } known)
            return known;
        string claim = $"{redeemCode}.{Guid.NewGuid():N}";
        PropertyStore.Store(ClaimsProperty, string.Join(',', Claims.Append(claim).TakeLast(RememberedClaims)));
        PropertyStore.Save(PropertyStore.SaveMode.Immediate);
        return claim;
    }

    static Gifts.Outcome GrantRewards(string claim)
    {
        Gifts.Outcome ofItem = default;
        PropertyStore.SaveAfter(() =>
        {
            PropertyStore.Store(ClaimsProperty, string.Join(',', Claims.Where(other => other != claim)));
            Gifts.Grant(CashStoreId, StarRings);
            Gifts.Grant(CoinStoreId, Rings);
            ofItem = Gifts.Grant(Item, 1);
        });
        Community.ReSyncData();
        return ofItem;
    }

    /// <summary>Three boxes, each after the one before.</summary>
    static void ShowRewards(Gifts.Outcome ofItem)
    {
        QVLanguageStrings texts = QVLanguage.Strings;
        string title = texts.GetString("SETTINGS_REDEEM_RECEIVED");
        string body = texts.GetString("SETTINGS_REDEEM_RECEIVED_BODY");
        Dialog_Message.ShowMessage(title, texts.Format("SETTINGS_REDEEM_STARRINGS", body, StarRings), Gifts.SpriteOf(CashStoreId), ShowRings);

        void ShowRings() => Dialog_Message.ShowMessage(title, texts.Format("SETTINGS_REDEEM_RINGS", body, Rings), Gifts.SpriteOf(CoinStoreId), ShowItem);

        void ShowItem()
        {
            if (ofItem == Gifts.Outcome.Granted)
                Dialog_Message.ShowMessage(title, $"{body} {Gifts.TitleOf(Item)}", Gifts.SpriteOf(Item));
            else
                Gifts.Alert(ofItem == Gifts.Outcome.AlreadyOwned ? "MAILBOX_ITEM_OWNED" : "MAILBOX_ITEM_NOT_FOUND", Item);
        }
    }

    /// <summary>The rewards are saved as soon as the server has used the code up, whatever becomes of the dialog.</summary>
    IEnumerator IECheckRedeemResult(string redeemCode)
    {
        isInputAvailable = false;
        bool isAnswered = false, isRefused = false;
        Gifts.Outcome? granted = null;
        string claim = ClaimFor(redeemCode);
        API.Instance.CheckRedeemCode(redeemCode, claim, isValid =>
        {
            isAnswered = true;
            isRefused = isValid == false;
            granted = isValid == true ? GrantRewards(claim) : null;
        });
        yield return s_shortestCheck;
        yield return Wait.Until(() => isAnswered);

        isInputAvailable = true;
        m_isCodeWrong = isRefused;
        if (isRefused)
            Dialog_Message.Tell("SETTINGS_REDEEM_INVALID_CODE_TITLE", "SETTINGS_REDEEM_INVALID_CODE_BODY");
        else if (granted is not { } ofItem)
            TellNoConnection();
        else
            Finish(ofItem);
    }

    void Finish(Gifts.Outcome ofItem)
    {
        bool wasOpen = IsShowing;
        Close();
        if (wasOpen)
            ShowRewards(ofItem);
        else
            DialogQueue.Add(() => ShowRewards(ofItem));
    }
}
