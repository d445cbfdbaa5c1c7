namespace Farlane.Game;

/// <summary>The records of the encrypted save. Field names are the file's keys; a record is null until its owner creates it.</summary>
public sealed class CharacterSaveProperty
{
    // The owners of these three keep their values when they find no record, so an emptied save must hold empty ones.
    public RingStorageSave ringStorage = new();
    public ScoreTrackerSave scoreTracker = new();
    public CharacterStateSave characterState = new();

    public VKRGeneratorSave? vkrGenerator;
    public DCHighlighterSave? dcHighlighter;
    public PlayerStatsSave? playerStats;
    public PowerUpsInventorySave? powerUpsInventory;
    public DailyRewardsSave? dailyRewards;
    public DailyChallengeSave? dailyChallenge;
    public DCTimeValidationSave? dcTimeValidation;
    public PaidUserSave? paidUser;
    public DailySubscriptionSave? dailySubcrition;
}
