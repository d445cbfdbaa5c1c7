/*
 * Delivers loaded save data to registered objects in an order that respects their dependencies.
 * Objects register once and stay in a static list from load to load. GenerateEvent drops destroyed
 * components, announces the event, then calls the owners' handlers through Deliver: first the
 * roots as OrderedRoots sorts them, then the rest in order of registration.
 */
namespace Farlane.Game;

/// <summary>Hands the saved state to its owners at every load: first the roots, each after those it names, then all others.</summary>
public static class LoadEvent
{
    const string EventName = "OnGameDataLoaded";

    static readonly List<Interest> s_interests = [];

    /// <summary>An object whose class has one of these names is that root.</summary>
    public enum Dependency
    {
        None,
        AgeGateController,
        PlayerStats,
        StoreContent,
        PowerUpsInventory,
        CharacterState,
        WheelofFortuneAnalytics,
    }

    /// <summary>Registers the object's Event_OnGameDataLoaded(ActiveProperties). It is not served for a load that is over.</summary>
    public static void RegisterInterest(object interestedObject, Dependency dependentOf = Dependency.None, params Dependency[]? dependentOfList)
    {
        if (s_interests.Exists(interest => interest.Owner == interestedObject))
            return;
        // A class name that matches no enum member leaves root at None, so renaming a root's class
        // turns it into an ordinary listener.
        _ = Enum.TryParse(interestedObject.GetType().Name, out Dependency root);
        s_interests.Add(new Interest(interestedObject, root, [dependentOf, .. dependentOfList ?? []]));
    }

    public static string[] MissingRoots() =>
    [
        .. Enum.GetValues<Dependency>()
            .Where(root => root != Dependency.None && !s_interests.Exists(interest => interest.Root == root))
            .Select(root => root.ToString()),
    ];

    public static void GenerateEvent(object parameter)
    {
        s_interests.RemoveAll(interest => interest.Owner is Component { Exists: false });
        EventDispatch.Announce(EventName, parameter);
        // The array is complete before the first delivery, so a handler may register more objects
        // without breaking the loop.
        foreach (Interest interest in (Interest[])[.. OrderedRoots(), .. s_interests.Where(interest => interest.Root == Dependency.None)])
            Deliver(interest.Owner, parameter);
    }

    static List<Interest> OrderedRoots()
    {
        List<Interest> roots = [.. s_interests.Where(interest => interest.Root != Dependency.None).OrderBy(interest => interest.Root)];
        List<Interest> ordered = [];
        // Each pass takes the lowest unplaced root whose needs are all placed: if PlayerStats
        // needs StoreContent, StoreContent goes first and the next pass picks PlayerStats, ahead
        // of PowerUpsInventory.
        while (roots.Except(ordered).FirstOrDefault(IsServed) is { } next)
            ordered.Add(next);
        if (ordered.Count == roots.Count)
            return ordered;
        Log.Warning($"{roots.Except(ordered).First().Root} needs a root that is missing or needs it in turn");
        // Plain enum order, so that a cycle or an absent root does not keep the others from their
        // data.
        return roots;

        bool IsServed(Interest root) => root.Needs.All(need => need == Dependency.None || ordered.Exists(done => done.Root == need));
    }

    static void Deliver(object owner, object parameter)
    {
        try
        {
            // Existence is checked again because an earlier handler may have destroyed this owner.
            // An owner without the method is passed over silently, since null is not false.
            if (owner is not Component { Exists: false } && Method.Of(owner.GetType(), "Event_" + EventName, 1)?.TryCall(owner, parameter) == false)
                Log.Warning($"{owner} is skipped: it does not take the argument of \"{EventName}\"");
        }
        catch (Exception fault)
        {
            Log.Fault(fault, owner);
        }
    }

    sealed record Interest(object Owner, Dependency Root, Dependency[] Needs);
}
