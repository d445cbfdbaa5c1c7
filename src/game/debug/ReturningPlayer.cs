namespace Farlane.Game;

/// <summary>For tests and scripts: a profile that has the questions for age and notices, all lessons and today's reward behind it.</summary>
public static class ReturningPlayer
{
    /// <summary>Call it before the boot. A profile that has a save already stays as it is.</summary>
    public static void Prepare()
    {
        var files = new SaveFiles(ZVPlugin.GetInternalStoragePath(), ZVPlugin.GetExternalStoragePath());
        if (files.Read().Properties is not null)
            return;
        ActiveProperties.Property[] properties =
        [
            new(AgeGateController.c_prop_declaredOldEnough, "True"),
            new(AgeGateController.c_prop_userAge, "30"),
            new(TutorialSystem.TrackShownKey, "1"),
            new("AttackTutorialShown", "1"),
            new("DashTutorialShown", "1"),
            new("Tutorial Star Awarded", "True"),
            new(MenuBoosters.HandHoldingProperty, "True"),
            new(StarRingsRewards.ReturnRewardedProperty, "True"),
            new(DailyRewards.LastReceivedProperty, $"{Utilities.ToUnixTime(Time.UtcNow.Date)}"),
            new("PushPromptShown", "True"),
        ];
        var calendar = new DailyRewardsSave { lastDateChecked = SavedDate.Write(Time.UtcNow.Date), nextRewardIndex = 1 };
        files.Write(properties, new CharacterSaveProperty { dailyRewards = calendar });
    }
}
