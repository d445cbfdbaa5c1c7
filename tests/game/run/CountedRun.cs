namespace Farlane.Tests;

/// <summary>The real game on an empty road, at ten frames a second, so that whole runs are cheap.</summary>
sealed class CountedRun
{
    readonly BootedGame m_game;

    public CountedRun(params PowerUps.Type[] boosters)
    {
        m_game = BootedGame.InMenu();
        m_game.Clock.Step = 0.1;
        Start(boosters);
    }

    public BootedGame Game => m_game;
    public HazardRange Range { get; private set; } = null!;

    public static void Raise(string name, params object[] arguments) => EventDispatch.GenerateEvent(name, arguments);

    public static void Give(PowerUps.Type kind, int count) => PowerUpsInventory.ModifyPowerUpStock(kind, Carousel.FrontCharacter, count, true);

    public static int Stock(PowerUps.Type kind) => PowerUpsInventory.GetPowerUpCount(kind, Carousel.FrontCharacter);

    public void Start(params PowerUps.Type[] boosters)
    {
        MenuTriggers.Instance.Trigger_StartGame();
        m_game.StepUntil(() => !MenuTriggers.Instance.IsPreparing);
        foreach (PowerUps.Type booster in boosters)
        {
            Give(booster, 1);
            Boosters.TryActivateBooster(booster);
        }
        Raise("OnNewGameHudShown");
        Range = Range.Exists ? Range : new SceneObject("Range").Add<HazardRange>();
        Range.LayRoad();
        m_game.Step(2);
        m_game.Events.Clear();
    }

    public void Pass(double seconds) => m_game.Step((int)Math.Round(seconds / m_game.Clock.Step));

    /// <summary>Game seconds until it holds.</summary>
    public double TimeUntil(Func<bool> condition)
    {
        double start = Time.Now;
        m_game.StepUntil(condition);
        return Time.Now - start;
    }

    public void Finish() => GameState.RequestGameOver(bAllowRespawn: false);

    public void GoHome()
    {
        MenuTriggers.Instance.Trigger_QuitGame();
        m_game.StepUntil(() => GameState.IsSettled);
    }

    public int Told(string name) => m_game.Events.Count(told => told == name);
}
