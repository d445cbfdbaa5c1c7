namespace Farlane.Tests;

/// <summary>One step (1/30 s of road) of what the runner's body does. The steps of a move are a chain that ends on the ground.</summary>
sealed class Pose
{
    /// <summary>The time that a step takes, but in the fast part of a roll.</summary>
    public const int TicksOfStep = 12;

    public const int StepsPerSecond = 30;

    const double JumpSeconds = 0.75;
    const double JumpHeight = 3;
    const double DiveSpeed = 25;
    const double RollSeconds = 1.1;
    const double RollSpinUpShare = 0.2;
    const double RollSurge = 1.3;
    const double RollCoolDown = 0.15;

    public static readonly Pose Running = new(Move.Run, Danger.NearFloor, null);
    public static readonly Pose Roll = MakeRoll();
    public static readonly Pose Jump = MakeJump();

    Pose(Move doing, Danger survives, Pose? next)
    {
        Doing = doing;
        Survives = survives;
        Next = next ?? this;
    }

    public enum Move
    {
        Run,
        CoolDown,
        Jump,
        Dive,
        Roll,
    }

    public static int StepsOfJump => StepsOf(JumpSeconds);

    public Move Doing { get; }
    public Danger Survives { get; }
    public Pose Next { get; }
    public int Ticks { get; private init; } = TicksOfStep;

    /// <summary>Steps since the take-off of a jump.</summary>
    public int Age { get; private init; }

    /// <summary>Where a swipe down leads from this step of a jump.</summary>
    public Pose? Dive { get; private init; }

    static int StepsOf(double seconds) => (int)Math.Ceiling(seconds * StepsPerSecond);

    static Pose Repeat(int steps, Move doing, Danger survives, Pose then) => steps == 0 ? then : new(doing, survives, Repeat(steps - 1, doing, survives, then));

    static double HeightAt(int step) => JumpHeight * (1 - Math.Pow(2 * Math.Min(step / (JumpSeconds * StepsPerSecond), 1) - 1, 2));

    static Danger ClearedAt(double height)
        => (height >= 1.1 ? Danger.Low : 0) | (height >= 1.6 ? Danger.Enemy | Danger.InTheAir : 0) | (height >= 1.8 ? Danger.Medium : 0) | (height < 1.2 ? Danger.NearFloor : 0);

    static Pose MakeJump()
    {
        List<Pose> dives = [Roll];
        while (dives.Count <= StepsOf(JumpHeight / DiveSpeed))
            dives.Add(Repeat(1, Move.Dive, Danger.Gap, dives[^1]));

        Pose next = Running;
        for (int age = StepsOfJump - 1; age >= 0; age--)
        {
            Danger survives = ClearedAt(Math.Min(HeightAt(age), HeightAt(age + 1))) | (next == Running ? 0 : Danger.Gap);
            next = new(Move.Jump, survives, next) { Age = age, Dive = dives[Math.Max(1, StepsOf(HeightAt(age) / DiveSpeed))] };
        }
        return next;
    }

    // A roll covers more road than its time: it surges after the spin-up and eases back.
    static Pose MakeRoll()
    {
        const double spinUp = RollSeconds * RollSpinUpShare;
        Stack<int> ticks = [];
        for (double time = 0; time < RollSeconds; time += (double)ticks.Peek() / TicksOfStep / StepsPerSecond)
        {
            double share = (time - spinUp) / (RollSeconds - spinUp);
            double boost = share < 0 ? 0 : Math.Min(1, (1 - share) / 0.4);
            ticks.Push((int)Math.Round(TicksOfStep / (1 + (RollSurge - 1) * boost)));
        }

        Pose coolDown = Repeat(StepsOf(RollCoolDown), Move.CoolDown, Danger.NearFloor, Running);
        return ticks.Aggregate(coolDown, (next, took) => new(Move.Roll, Danger.Enemy | Danger.Medium | Danger.Tall | Danger.NearFloor, next) { Ticks = took });
    }
}
