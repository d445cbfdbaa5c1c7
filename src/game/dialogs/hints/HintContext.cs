using static Farlane.Game.DialogContent_Hints;

namespace Farlane.Game;

/// <summary>What the player's situation says for and against a hint.</summary>
static class HintContext
{
    const float LowRevivesPerRun = .2f;

    /// <summary>The first loading screen shows hints before anything is known of the player.</summary>
    public static bool IsKnown => PropertyStore.IsSaveGameLoaded();

    public static int CountReasonsToShow(Hint hint) => IsKnown ? hint.m_reasonsToShow.Count(Holds) : 0;

    public static bool Hides(Hint hint)
        => IsKnown && (hint.m_reasonsToHide.Any(Holds) || OffersWhatCannotBePaid(hint) || OffersUpgradeOfLentCourier(hint));

    static bool Holds(ReasonsToShow reason) => reason switch
    {
        ReasonsToShow.LowUseOfRevives => RevivesPerRun() < LowRevivesPerRun,
        ReasonsToShow.LowLevelOfMagnet => IsLeastUpgraded(PowerUps.Type.Magnet),
        ReasonsToShow.LowLevelOfHeadStart => IsLeastUpgraded(PowerUps.Type.HeadStart),
        ReasonsToShow.LowLevelOfDashLength => IsLeastUpgraded(PowerUps.Type.DashLength),
        ReasonsToShow.LowLevelOfX2Upgrade => IsLeastUpgraded(PowerUps.Type.X2Multiplier),
        ReasonsToShow.LowLevelOfShield => IsLeastUpgraded(PowerUps.Type.Shield),
        ReasonsToShow.LowLevelOfAnyPowerup => LowestUpgradeLevel() == 0,
        ReasonsToShow.DailyChallengeIncomplete => !DCs.AllPiecesCollected(),
        _ => false,
    };

    static bool Holds(ReasonsToHide reason) => reason switch
    {
        ReasonsToHide.ReviveUsedLastRun or ReasonsToHide.NoActiveGlobalChallenge => true,
        ReasonsToHide.DoubleRingsOwned => PowerUpsInventory.GetPowerUpCount(PowerUps.Type.DoubleRing, Carousel.FrontCharacter) > 0,
        ReasonsToHide.MaxedOutMagnet => IsMaxedOut(PowerUps.Type.Magnet),
        ReasonsToHide.MaxedOutHeadStart => IsMaxedOut(PowerUps.Type.HeadStart),
        ReasonsToHide.MaxedOutDashLength => IsMaxedOut(PowerUps.Type.DashLength),
        ReasonsToHide.MaxedOutX2Multiplier => IsMaxedOut(PowerUps.Type.X2Multiplier),
        ReasonsToHide.MaxedOutShield => IsMaxedOut(PowerUps.Type.Shield),
        ReasonsToHide.MaxedOutAllHintablePowerUps => PowerUpsInventory.AllHintablePowerupsUpgraded(),
        ReasonsToHide.BrannocOwned => CharacterState.CharacterUnlocked(Characters.Type.Brannoc),
        ReasonsToHide.TamselOwned => CharacterState.CharacterUnlocked(Characters.Type.Tamsel),
        ReasonsToHide.GorvathOwned => CharacterState.CharacterUnlocked(Characters.Type.Gorvath),
        ReasonsToHide.KovrinOwned => CharacterState.CharacterUnlocked(Characters.Type.Kovrin) || !IsInStore(Characters.Type.Kovrin),
        ReasonsToHide.UsedUpFreeSpin => WheelOfFortuneSettings.Instance is not { HasFreeSpin: true },
        ReasonsToHide.UsedBoostersLastRun => Boosters.GetActiveBoosters[0] != Boosters.None,
        _ => false,
    };

    /// <summary>Not a number before the first run of the session, and so not low.</summary>
    static float RevivesPerRun()
        => (float)PlayerStats.GetStat(PlayerStats.StatNames.RevivesUsed_Session) / PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Session);

    static bool IsLeastUpgraded(PowerUps.Type powerUp)
    {
        int level = 0;
        return PowerUpsInventory.GetLowestLevelHintablePowerUps(ref level).Contains(powerUp);
    }

    static int LowestUpgradeLevel()
    {
        int level = 0;
        PowerUpsInventory.GetLowestLevelHintablePowerUps(ref level);
        return level;
    }

    static bool IsMaxedOut(PowerUps.Type powerUp) => PowerUpsInventory.IsAtTopLevel(powerUp, Carousel.FrontCharacter);

    static bool IsInStore(Characters.Type courier)
        => StoreContent.StoreInitialised && StoreContent.GetStoreEntryForCharacter(courier) is { IsHidden: false };

    static bool OffersWhatCannotBePaid(Hint hint)
        => !Internet.ConnectionAvailable() && hint.StoreSlots.Any(slot => hint.EntryAt(slot)!.m_payment == StoreContent.PaymentMethod.Money);

    /// <summary>Whom a live event has lent still stands in front after the run, and the player would pay for a courier who is not his.</summary>
    static bool OffersUpgradeOfLentCourier(Hint hint)
        => !CharacterState.CharacterUnlocked(Carousel.FrontCharacter)
            && hint.StoreSlots.Any(slot => hint.EntryAt(slot)!.m_type == StoreContent.EntryType.Upgrade);
}
