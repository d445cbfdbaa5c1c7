/*
 * Runs the time between a death and either a revive or the end of the run. Begin offers the revive
 * page or goes straight to EndGame; the player's answer comes back as an event, which revives and
 * books the cost, or ends the run. IsOpen guards both answers, so that a late one changes nothing
 * in a run already settled. The price climbs through m_continueCost by m_continueIndex, which
 * starts over with each new run.
 */
using static Farlane.Game.PlayerStats.StatNames;

namespace Farlane.Game;

/// <summary>What follows a death: the offer of a revive and its price, or the end of the run.</summary>
public sealed class GameOverState
{
    readonly GameState m_game;
    readonly IReadOnlyList<int> m_continueCost;
    int m_continueIndex;
    double m_runStart;
    bool m_isVideoRequested, m_hasShownDailyChallenge;

    internal GameOverState(GameState game, IReadOnlyList<int> continueCost)
    {
        m_game = game;
        m_continueCost = continueCost;
        // The handlers below carry these names after "Event_", and nothing here calls them
        // directly, so an event and its method must be renamed together.
        EventDispatch.RegisterInterest("OnNewGameStarted", this);
        EventDispatch.RegisterInterest("OnContinueGameOk", this);
        EventDispatch.RegisterInterest("OnContinueGameCancel", this);
        EventDispatch.RegisterInterest("VideoReviveRequested", this);
    }

    /// <summary>From a death until the revive or the end.</summary>
    internal bool IsOpen { get; private set; }

    /// <summary>Runs that were started from the results since the game was opened.</summary>
    internal int RetryCount { get; set; }

    /// <summary>
    /// Past the end of the list the last price holds: with three prices, index 5 still gives the
    /// third. The list needs at least one entry.
    /// </summary>
    int Cost => m_continueCost[Math.Min(m_continueIndex, m_continueCost.Count - 1)];

    internal void Begin(bool mayRevive)
    {
        IsOpen = true;
        m_hasShownDailyChallenge = false;
        MenuReviveScreen.RevivesRequired = Cost;

        // All three are asked, in this order: the page remembers its answers.
        bool isFree = MenuReviveScreen.ShouldFreeReviveShow();
        bool isForStars = MenuReviveScreen.ShouldVKRReviveShow(isFree);
        bool isForVideo = MenuReviveScreen.ShouldAdReviveShow(isFree);
        // The value of mayRevive is tested only now, so the page is asked even when no revive is
        // allowed.
        if (!mayRevive || !(isFree || isForStars || isForVideo))
        {
            EndGame();
            return;
        }
        PlayerStats.IncreaseStat(Deaths_Run, 1);
        Show(MenuEnums.menu_revive_continue);
    }

    internal void EndGame()
    {
        // Closed before anything else, so that an answer arriving from here on finds no open
        // offer.
        Close();
        m_game.EndRun();
        MenuStack.RequestPageEnum = MenuEnums.menu_game_over_interstitial;
        GameAnalytics.Instance.OnGameEnd(RetryCount, (float)(Time.RealNow - m_runStart), PlayerStats.GetStat(NumberOfRuns_Session));
        PropertyStore.SaveAfter(() => EventDispatch.GenerateEvent("OnGameFinished"));
        GameState.RequestMode(GameState.Mode.PauseMenu);
        Audio.StopAll();
    }

    internal void Close() => IsOpen = false;

    void Event_OnNewGameStarted()
    {
        IsOpen = m_isVideoRequested = m_hasShownDailyChallenge = false;
        m_continueIndex = 0;
        m_runStart = Time.RealNow;
        GameAnalytics.Instance.OnGameStart((float)m_runStart);
    }

    /// <summary>
    /// Comes ahead of OnContinueGameOk and only marks the coming revive as paid for by a video; a
    /// failed request takes the mark back.
    /// </summary>
    void Event_VideoReviveRequested(bool failed) => m_isVideoRequested = !failed;

    void Event_OnContinueGameOk(bool free)
    {
        // A video's reward may come after its time-out has ended the game.
        if (!IsOpen)
            return;
        Close();
        m_game.Revive();
        Kestro.Tracker?.Resurrect(free);
        // The video is tested before the free flag, so a video revive is booked as such whatever
        // that flag says. Only a revive that is neither gets charged.
        if (m_isVideoRequested)
            CountVideoRevive();
        else if (free)
            CountFreeRevive();
        else
            ChargeRevive();
        m_isVideoRequested = false;
    }

    /// <summary>
    /// With a prize owed, the first cancel shows the daily challenge and leaves IsOpen true; the
    /// next cancel finds m_hasShownDailyChallenge set and ends the run.
    /// </summary>
    void Event_OnContinueGameCancel()
    {
        // The daily challenge, opened from the results, raises this too; a second end would bank the run's rings twice.
        if (!IsOpen)
            MenuStack.MoveToPage(GameState.GetMode() == GameState.Mode.PauseMenu ? MenuEnums.menu_game_over : MenuEnums.none, false);
        else if (DCs.IsPrizeOwed && !m_hasShownDailyChallenge)
            ShowDailyChallenge();
        else
            EndGame();
    }

    void ShowDailyChallenge()
    {
        m_hasShownDailyChallenge = true;
        MenuStack.SetForcedPageTrue();
        Show(MenuEnums.menu_daily_challenge);
    }

    void ChargeRevive()
    {
        int inStock = PowerUpsInventory.GetPowerUpCount(PowerUps.Type.Respawn, Carousel.FrontCharacter);
        // Takes no more than there is: a price of 4 with 3 in stock removes 3.
        PowerUpsInventory.ModifyPowerUpStock(PowerUps.Type.Respawn, Carousel.FrontCharacter, -Math.Min(Cost, inStock), replaceInsteadOfAdding: false);
        Count(RevivesUsed_Run, Cost);
        // Cost reads this index, so it moves only after the stock and the statistics have used the
        // old price.
        m_continueIndex++;
        GameAnalytics.Instance.PaidReviveUsed();
    }

    /// <summary>
    /// Leaves m_continueIndex alone, so a free revive does not raise the next price.
    /// </summary>
    static void CountFreeRevive()
    {
        Count(RevivesFreeUsed_Run, 1);
        GameAnalytics.Instance.FreeReviveUsed();
    }

    void CountVideoRevive()
    {
        Count(RevivesFreeUsed_Run, 1);
        PlayerStats.IncreaseStat(VideoRevives_Run, 1);
        int beforePriceRises = PowerUpsInventory.GetPowerUpCount(PowerUps.Type.FreeRevive, Carousel.FrontCharacter) > 0 ? 2 : 1;
        // The revive at hand is already counted. Starting from no revives, the second video raises
        // the price (2 > 1), or the third (3 > 2) with a FreeRevive in stock. Paid revives count
        // by their price, so one that cost 2 makes even the first video raise it.
        if (Math.Max(PlayerStats.GetStat(RevivesUsed_Run), PlayerStats.GetStat(RevivesFreeUsed_Run)) > beforePriceRises)
            m_continueIndex++;
        GameAnalytics.Instance.VideoReviveUsed();
        GameAnalytics.Instance.WatchAdsFreeRevive();
    }

    /// <summary>
    /// The amount is in revives spent, not in times revived: a paid revive passes its price. Total
    /// and session mix paid and free; only the run's statistic keeps them apart.
    /// </summary>
    static void Count(PlayerStats.StatNames inThisRun, int revives)
    {
        PlayerStats.IncreaseStat(RevivesUsed_Total, revives);
        PlayerStats.IncreaseStat(RevivesUsed_Session, revives);
        PlayerStats.IncreaseStat(inThisRun, revives);
    }

    static void Show(MenuEnums page)
    {
        MenuStack.RequestPageEnum = page;
        GameState.RequestMode(GameState.Mode.PauseMenu);
    }
}
