using System.Reflection;

namespace Farlane.Tests;

public class EventBusTest : CoreWorld
{
    readonly List<string> m_heard = [];

    [Fact]
    public void Handlers_run_by_priority_then_in_the_order_of_registration_and_each_once()
    {
        Listener first = Listen("first", EventDispatch.Priority.Normal);
        Listen("low", EventDispatch.Priority.Low);
        Listen("second", EventDispatch.Priority.Normal);
        Listen("highest", EventDispatch.Priority.Highest);
        EventDispatch.RegisterInterest("OnJump", first, EventDispatch.Priority.Lowest);
        EventDispatch.GenerateEvent("OnJump");
        Assert.Equal(["highest", "first", "second", "low"], m_heard);
    }

    [Fact]
    public void Whoever_leaves_or_joins_during_a_raise_is_not_called_in_it()
    {
        Listener meddler = Listen("meddler"), leaver = Listen("leaver");
        Listen("stayer");
        meddler.Does = () =>
        {
            Assert.True(EventDispatch.IsEventAlreadyFiring("OnJump"));
            EventDispatch.UnregisterAllInterest(leaver);
            EventDispatch.UnregisterInterest("OnJump", meddler);
            Listen("joiner");
            EventDispatch.GenerateEvent("OnJump");
        };
        EventDispatch.GenerateEvent("OnJump");
        Assert.Equal(["meddler", "stayer", "joiner", "stayer"], m_heard);
        Assert.False(EventDispatch.IsEventAlreadyFiring("OnJump"));
    }

    [Fact]
    public void A_destroyed_component_hears_nothing()
    {
        var scaler = new SceneObject("Time").Add<TimeScaler>();
        TimeScaler.BulletTimeScale = .5f;
        scaler.Destroy();
        EventDispatch.GenerateEvent("ResetGameState", GameState.Mode.Menu);
        Assert.Equal(.5f, Time.Scale);
    }

    [Fact]
    public void A_fault_reaches_the_raiser_unless_it_would_end_the_games_flow()
    {
        Listener faulty = Listen("faulty"), next = Listen("next");
        faulty.Does = () => throw new InvalidOperationException();
        Assert.Throws<InvalidOperationException>(() => EventDispatch.GenerateEvent("OnJump"));
        Assert.False(EventDispatch.IsEventAlreadyFiring("OnJump"));

        EventDispatch.RegisterInterest("OnGameFinished", faulty);
        EventDispatch.RegisterInterest("OnGameFinished", next);
        EventDispatch.GenerateEvent("OnGameFinished");
        Assert.Equal(["faulty", "faulty", "next"], m_heard);
        Assert.Single(Errors);
    }

    [Fact]
    public void Values_arrive_alike_one_by_one_boxed_or_as_a_list_and_enums_stand_for_ints()
    {
        var listener = new Listener("", m_heard);
        EventDispatch.RegisterInterest("OnBossHit", listener);
        EventDispatch.RegisterInterest("StartGameState", listener);
        EventDispatch.GenerateEvent("OnBossHit", 1, .5f);
        EventDispatch.GenerateEvent("OnBossHit", new object[] { GameState.Mode.Game, .25f });
        EventDispatch.GenerateEvent("OnBossHit", (object)new object[] { 3, 1f });
        EventDispatch.GenerateEvent("StartGameState", 2);
        EventDispatch.GenerateEvent("StartGameState", (object)GameState.Mode.Menu);
        Assert.Equal(["1 0.5", "2 0.25", "3 1", "Game", "Menu"], m_heard);
        Assert.Empty(Errors.Concat(Warnings));
    }

    [Fact]
    public void A_wrong_name_raise_or_handler_is_told_once_and_the_handler_is_skipped()
    {
        var listener = new Listener("", m_heard);
        EventDispatch.RegisterInterest("KirrowCharge", listener);
        EventDispatch.RegisterInterest("OnBossHit", listener);
        for (int i = 0; i < 2; i++)
        {
            EventDispatch.GenerateEvent("KirrowCharge", 1);
            EventDispatch.GenerateEvent("OnJumb");
            EventDispatch.GenerateEvent("OnBossHit", "one", 1f);
        }
        Assert.Empty(m_heard);
        Assert.Collection(
            Errors,
            line => Assert.Contains("Event_KirrowCharge", line),
            line => Assert.Contains("OnJumb", line),
            line => Assert.Contains("(String, Single)", line),
            line => Assert.Contains("Event_OnBossHit", line));
    }

    [Fact]
    public void Raising_with_values_allocates_nothing()
    {
        Counter[] counters = [.. Enumerable.Range(0, 20).Select(_ => new Counter())];
        foreach (Counter counter in counters)
            EventDispatch.RegisterInterest("OnRingStreakCompleted", counter);
        for (int i = 0; i < 2; i++)
            EventDispatch.GenerateEvent("OnRingStreakCompleted", 1, 0f, 0f);
        Assert.Equal(0, Heap.BytesOf(() =>
        {
            EventDispatch.GenerateEvent("OnRingStreakCompleted", 5, 1f, 2f);
            EventDispatch.GenerateEvent("OnRingStreakCompleted", 5, 1f, 2f);
        }));
        Assert.All(counters, counter => Assert.Equal(12, counter.Sum));
    }

    [Fact]
    public void Every_handler_in_the_game_fits_its_line_of_the_catalogue()
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        string[] notOfTheBus = ["Event_OnGameDataLoaded", "Event_ButtonSelected"];
        Assert.Empty(
            from type in typeof(FarlaneGame).Assembly.GetTypes()
            from method in type.GetMethods(Own)
            where method.Name.StartsWith("Event_") && !notOfTheBus.Contains(method.Name)
            where EventCatalogue.Find(method.Name["Event_".Length..])?.Fits([.. method.GetParameters().Select(parameter => parameter.ParameterType)]) != true
            select $"{type.Name}.{method.Name}");
    }

    [Fact]
    public void The_load_reaches_the_roots_in_the_order_of_their_needs_then_all_others_despite_a_fault()
    {
        LoadEvent.RegisterInterest(new Listener("faulty", m_heard) { Does = () => throw new InvalidOperationException() });
        LoadEvent.RegisterInterest(new Listener("other", m_heard), LoadEvent.Dependency.StoreContent);
        LoadEvent.RegisterInterest(new PowerUpsInventory(m_heard), LoadEvent.Dependency.CharacterState);
        LoadEvent.RegisterInterest(new CharacterState(m_heard));
        Assert.Equal(["AgeGateController", "PlayerStats", "StoreContent", "WheelofFortuneAnalytics"], LoadEvent.MissingRoots());
        PropertyStore.Load(false);
        Assert.Equal(["characters", "inventory", "faulty", "other"], m_heard);
        Assert.Single(Errors);
    }

    Listener Listen(string name, EventDispatch.Priority priority = EventDispatch.Priority.Normal)
    {
        var listener = new Listener(name, m_heard);
        EventDispatch.RegisterInterest("OnJump", listener, priority);
        return listener;
    }

    class Listener(string name, List<string> heard)
    {
        public Action? Does { get; set; }

        void Event_OnJump()
        {
            heard.Add(name);
            Does?.Invoke();
        }

        void Event_OnGameFinished() => Event_OnJump();
        void Event_OnGameDataLoaded(ActiveProperties properties) => Event_OnJump();
        void Event_OnBossHit(int hit, float accuracy) => heard.Add($"{hit} {accuracy}");
        void Event_StartGameState(GameState.Mode mode) => heard.Add($"{mode}");
        void Event_KirrowCharge(string wrong) => heard.Add(wrong);
    }

    sealed class PowerUpsInventory(List<string> heard) : Listener("inventory", heard);

    sealed class CharacterState(List<string> heard) : Listener("characters", heard);

    sealed class Counter
    {
        public int Sum { get; private set; }

        void Event_OnRingStreakCompleted(int length, float first, float last) => Sum += length;
    }
}
