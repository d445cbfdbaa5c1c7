namespace Farlane.Game;

/// <summary>
/// Stands before what a child should not do alone: paying, watching a video, following a link. Where the platform wants it, a
/// player below 16 is given a sum to solve; everybody else passes inside the call.
/// </summary>
public sealed class ParentalGateController : MonoSingleton<ParentalGateController>
{
    [Authored] int m_ageParentalGateRequirement = 16;
    [Authored] int m_ageParentalGateRequirement13 = 13;

    /// <summary>Hears whether the gate was passed. A newer request takes its place.</summary>
    Action<bool>? m_pendingRequest;

    public bool AgeParentalGateEnough => AgeGateController.Instance.UserAge >= m_ageParentalGateRequirement;
    public bool AgeParentalGateEnough13 => AgeGateController.Instance.UserAge > m_ageParentalGateRequirement13;

    /// <summary>Calls back on a pass only, with <paramref name="showFromOptionsMenu"/>. A failure is told to the player.</summary>
    public void CheckRequestSetAge(Action<bool> callback, bool showFromOptionsMenu, bool allPlatform) => Check(isPassed =>
    {
        if (isPassed)
            callback(showFromOptionsMenu);
        else
            DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.ParentalGateFail);
    });

    public void CheckRequestPayment(Action<string, bool> callback, string storeOfferID) => Check(isPassed => callback(storeOfferID, isPassed));

    public void CheckRequestOffer(Action<StoreContent.StoreEntry, bool> callback, StoreContent.StoreEntry storeOffer)
        => Check(isPassed => callback(storeOffer, isPassed));

    public void CheckRequestDailyDoubleReward(string VidForSpinStoreID) => StartRoutine(CheckDailyDoubleNextFrame(VidForSpinStoreID));

    public void DailyDoubleReward(string VidForSpinStoreID, bool isParentalGatePass)
    {
        if (!isParentalGatePass)
            return;
        GameAnalytics.Instance.NewPromoDialogActionDaily("PromoAccepted", $"DailyLoginVideoPromo - {DailyRewards.NextRewardIndex - 1}");
        StorePurchases.RequestPurchase(VidForSpinStoreID, StorePurchases.LowCurrencyResponse.PurchaseCurrencyAndItem);
    }

    public void ShowParentalGateDialog() => Dialog_ParentalGate.Display(allowAndroidBackButton: true);

    public void SuccessAnswer() => Answer(isPassed: true);

    public void FailAnswer() => Answer(isPassed: false);

    void Check(Action<bool> request)
    {
        if (!Platform.IsIPhone || AgeParentalGateEnough)
        {
            request(true);
            return;
        }
        m_pendingRequest = request;
        ShowParentalGateDialog();
    }

    void Answer(bool isPassed)
    {
        Action<bool>? request = m_pendingRequest;
        m_pendingRequest = null;
        request?.Invoke(isPassed);
    }

    IEnumerator CheckDailyDoubleNextFrame(string storeId)
    {
        yield return null;
        CheckRequestPayment(DailyDoubleReward, storeId);
    }
}
