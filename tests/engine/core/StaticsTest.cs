using System.Reflection;
using System.Runtime.CompilerServices;

namespace Farlane.Tests;

/// <summary>Nothing of one game reaches the next.</summary>
public class StaticsTest
{
    public StaticsTest() => StartGame();

    [Fact]
    public void Every_static_of_engine_and_game_can_be_put_back_or_is_kept_on_purpose()
    {
        Assembly[] ours = [typeof(Loop).Assembly, typeof(FarlaneGame).Assembly];
        Assert.Empty(Loop.UnrestorableStatics.Where(field => ours.Contains(field.Module.Assembly)).Select(NameOf));
    }

    [Fact]
    public void Statics_that_keep_their_state_are_noticed()
    {
        Loop.Learn(typeof(StaticsTest).Assembly);
        IEnumerable<string> noticed = Loop.UnrestorableStatics.Where(field => field.DeclaringType!.DeclaringType == typeof(StaticsTest)).Select(field => field.Name);
        Assert.Equal(["Cancellation", "Chance", "Late", "PerType"], noticed.Order());
    }

    [Fact]
    public void The_services_keep_no_state_in_statics()
    {
        IEnumerable<FieldInfo> statics = typeof(Services.LocalServices).Assembly.GetTypes()
            .Where(type => type.Namespace?.StartsWith(nameof(Farlane)) == true && !type.IsDefined(typeof(CompilerGeneratedAttribute)))
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic));
        Assert.Empty(statics.Where(field => !field.IsLiteral && !field.IsInitOnly).Select(NameOf));
    }

    [Fact]
    public void What_a_worker_posts_after_its_game_has_ended_is_dropped()
    {
        List<string> run = [];
        using var mayPost = new ManualResetEventSlim();
        Thread Worker(string name)
        {
            var worker = new Thread(() =>
            {
                mayPost.Wait();
                Loop.Post(() => run.Add(name));
            });
            worker.Start();
            return worker;
        }

        Thread late = Worker("late");
        StartGame();
        Thread timely = Worker("timely");
        mayPost.Set();
        late.Join();
        timely.Join();
        Loop.Step();
        Assert.Equal(["timely"], run);
    }

    static void StartGame() => Loop.Start(FarlaneGame.Setup(new Doors()));

    static string NameOf(FieldInfo field) => $"{field.DeclaringType!.Name}.{field.Name}";

    static class Stubborn
    {
        public static readonly Random Chance = new();
        public static readonly Lazy<int> Late = new();
        public static readonly CancellationTokenSource Cancellation = new();
        [Kept] public static readonly Random OnPurpose = new();
    }

    static class Generic<T>
    {
        public static readonly List<T> PerType = [];
    }
}
