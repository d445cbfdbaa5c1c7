namespace Farlane.Game;

/// <summary>A gift for the players of the cohorts that the server names, once for each cohort.</summary>
public sealed class CohortRewardSystem : Component
{
    const string UsedCohortPrefix = "usedRewardCohortPrefix_";
    const string UsedCohortCountProperty = "usedRewardCohortCount";
    const string Missing = "defaultValue";

    static int UsedCohortCount => PropertyStore.ActiveProperties.GetInt(UsedCohortCountProperty);

    public static bool CheckUserParticipationInValidRewardCohort()
        => GetRewardCohortsList().Contains(GetCurrentCohort()) && !HasCohortPreviouslyBeenRewarded(GetCurrentCohort());

    /// <summary>The gift and the note that it was given go into one save.</summary>
    public static void ProcessCohortRewards()
    {
        List<string> items = GetRewardList();
        if (items.Count == 0 || !CheckUserParticipationInValidRewardCohort())
            return;
        PropertyStore.SaveAfter(() =>
        {
            Dialog_CohortReward.Display(items, ABTesting.Cohort);
            SaveCohortAsUsed();
        });
    }

    protected override void Wake() => EventDispatch.RegisterInterests(this, "MainMenuActive");

    static string GetCurrentCohort() => $"{ABTesting.Cohort}";

    static List<string> GetRewardCohortsList() => ServerFilePropertyIterator("rewardCohorts", "rewardCohort_");

    static List<string> GetRewardList() => ServerFilePropertyIterator("cohortRewardItemList", "rewardItemCohort_");

    /// <summary>Up to the first number that is missing.</summary>
    static List<string> ServerFilePropertyIterator(string root, string itemPrefix)
    {
        List<string> values = [];
        while (FeatureState.GetStringWithDefault(Missing, root, $"{itemPrefix}{values.Count}") is not Missing and var value)
            values.Add(value);
        return values;
    }

    static bool HasCohortPreviouslyBeenRewarded(string cohort)
    {
        for (int i = 0; i < UsedCohortCount; i++)
            if (PropertyStore.ActiveProperties.GetString($"{UsedCohortPrefix}{i}") == cohort)
                return true;
        return false;
    }

    static void SaveCohortAsUsed()
    {
        PropertyStore.Store($"{UsedCohortPrefix}{UsedCohortCount}", GetCurrentCohort());
        PropertyStore.Store(UsedCohortCountProperty, UsedCohortCount + 1);
    }

    void Event_MainMenuActive()
    {
        if (FeatureState.Valid && PropertyStore.IsSaveGameLoaded() && CheckUserParticipationInValidRewardCohort())
            DialogQueue.Add(ProcessCohortRewards);
    }
}
