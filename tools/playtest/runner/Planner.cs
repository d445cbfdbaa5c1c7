/*
 * Searches forward in time over fixed ticks, using Forecast for the runner's motion. Plan keeps
 * the cheapest way for each state at each tick and lets Follow extend it by every move, dropping
 * those that are refused or end in a hit. FirstThreat runs the same simulation with no moves at
 * all. Both rely on Advance, which moves him one tick and prices what he passes.
 */
namespace Farlane.Playtest;

/// <summary>Tries the ways through what lies ahead, tick by tick, and keeps the one with few moves, wide berths and many rings.</summary>
sealed class Planner(List<Sighting> ahead, float speed)
{
    public const float Tick = 0.05f;
    public const float Horizon = 4;

    const int Ticks = (int)(Horizon / Tick);
    /// <summary>
    /// A move takes up 0.25 s, in which no other can be made.
    /// </summary>
    const int TicksPerMove = 5;
    const float BerthSeconds = 0.2f;

    const float CostOfMove = 1;
    /// <summary>
    /// Makes a late move slightly cheaper: at tick 40 it costs 1 - 0.08 = 0.92, so of two equal
    /// ways the one that waits wins.
    /// </summary>
    const float CostOfHaste = 0.002f;
    /// <summary>
    /// Charged per tick and falling with the cube of the distance: at half the berth it is 4 *
    /// 0.125 = 0.5.
    /// </summary>
    const float CostOfCloseShave = 4;
    const float WorthOfRing = 0.4f;
    const float Hopeless = 12;

    static readonly Move[] s_moves = [Move.None, Move.Left, Move.Right, Move.Jump, Move.Roll];

    /// <summary>One way up to some tick, of which only the first move is remembered.</summary>
    public readonly record struct Way(Forecast Runner, float Cost, Move FirstMove, int FirstTick);

    /// <summary>The best way to the horizon; when there is none, the one that gets furthest.</summary>
    public Way Plan(Forecast now)
    {
        // The extra room is for a move made at the last tick, which ends TicksPerMove later.
        var waysAt = new Dictionary<(Track.Lane, Forecast.Poses, int), Way>?[Ticks + TicksPerMove + 1];
        Way best = new(now, 0, Move.None, Ticks);
        Keep(best, 0);
        for (int tick = 0; tick <= Ticks; tick++)
        {
            // An empty tick does not end the search, since a move can jump over it. When nothing
            // gets further, best stays at the last tick that was reached.
            if (waysAt[tick] is not { } ways)
                continue;
            best = ways.Values.MinBy(way => way.Cost);
            foreach (Way way in ways.Values.Where(way => way.Cost < best.Cost + Hopeless))
                foreach (Move move in s_moves)
                    if (Follow(way, move, tick) is { } further)
                        Keep(further, tick + TicksOf(move));
        }
        return best;

        void Keep(Way way, int tick)
        {
            // Running times beyond BerthSeconds are treated as equal, so that such ways share a
            // key and only the cheapest is followed.
            float poseTime = way.Runner.Pose == Forecast.Poses.Running ? Math.Min(way.Runner.PoseTime, BerthSeconds) : way.Runner.PoseTime;
            var key = (way.Runner.Lane, way.Runner.Pose, (int)MathF.Round(poseTime / Tick));
            var ways = waysAt[tick] ??= [];
            if (!ways.TryGetValue(key, out Way rival) || way.Cost < rival.Cost)
                ways[key] = way;
        }
    }

    /// <summary>What he would run into first if the player did nothing.</summary>
    public Sighting? FirstThreat(Forecast runner)
    {
        // The forecast was passed by value, so the caller's own stays where it was.
        for (int tick = 0; tick < Ticks; tick++)
            if (Advance(ref runner, out _) is { } hit)
                return hit;
        return null;
    }

    static int TicksOf(Move move) => move == Move.None ? 1 : TicksPerMove;

    /// <summary>
    /// Null when the move does nothing now or any of its ticks ends in a hit. The first real move
    /// and its tick are noted once and then carried along.
    /// </summary>
    Way? Follow(Way way, Move move, int tick)
    {
        Forecast runner = way.Runner;
        if (!runner.TryMake(move))
            return null;
        float cost = way.Cost + (move == Move.None ? 0 : CostOfMove - CostOfHaste * tick);
        for (int i = 0; i < TicksOf(move); i++)
        {
            if (Advance(ref runner, out float costOfTick) is not null)
                return null;
            cost += costOfTick;
        }
        return way.FirstMove == Move.None && move != Move.None ? new Way(runner, cost, move, tick) : way with { Runner = runner, Cost = cost };
    }

    /// <summary>One tick further. Answers what he hits in it.</summary>
    Sighting? Advance(ref Forecast runner, out float cost)
    {
        // The whole stretch covered in the tick is tested, not just its end, so nothing is skipped
        // at high speed.
        float from = runner.Distance;
        float berth = BerthSeconds * speed;
        runner.Advance(Tick, speed, runner.Pose != Forecast.Poses.Rolling || HasRoomToStand(runner));
        cost = 0;
        foreach (Sighting thing in ahead)
        {
            float distance = thing.DistanceTo(from, runner.Distance);
            if (distance >= berth)
                continue;
            // A ring pays only in the tick whose stretch contains its near end, start excluded and
            // end included, so it is not counted twice.
            if (thing.Kind == TrackEntity.Kind.Ring)
                cost -= thing.From > from && thing.From <= runner.Distance && thing.Lanes.Has(runner.Lane) ? WorthOfRing : 0;
            else if (!thing.Threatens(runner))
                continue;
            else if (distance == 0)
                return thing;
            else
                cost += CostOfCloseShave * MathF.Pow(1 - distance / berth, 3);
        }
        return null;
    }

    bool HasRoomToStand(in Forecast runner)
    {
        // Looks ahead over 80% of the time window for unrolling; an overhead wall in his lane
        // within that stretch keeps him rolling.
        float safe = runner.Distance + speed * Kestro.Handling.SafeUnrollTimeWindow * 0.8f;
        foreach (Sighting thing in ahead)
            if (thing.IsOverhead && thing.Lanes.Has(runner.Lane) && thing.DistanceTo(runner.Distance, safe) == 0)
                return false;
        return true;
    }
}
