namespace Farlane.Game;

/// <summary>
/// The event bus: an event is a name of the <see cref="EventCatalogue"/>, a handler is the method Event_name of a registered
/// object. Raising with up to three values allocates nothing.
/// </summary>
public static class EventDispatch
{
    static readonly Dictionary<string, Channel> s_channels = [];
    static readonly HashSet<string> s_complaints = [];

    // Works as a stack: each raise walks its own copy of the listeners, and handlers may raise in their turn.
    static readonly List<Interest> s_round = new(256);
    static int s_registrations;

    /// <summary>Hears every event with its arguments before the handlers do. For tools and tests: it boxes.</summary>
    public static event Action<string, object?[]>? Raised;

    public enum Priority
    {
        Highest,
        High,
        Normal,
        Low,
        Lowest,
    }

    /// <summary>An object that is registered already keeps its first priority.</summary>
    public static void RegisterInterest(string eventName, object interestedObject, Priority priority = Priority.Normal)
    {
        Channel channel = ChannelOf(eventName);
        if (channel.IndexOf(interestedObject) >= 0)
            return;
        BusHandler? handler = BusHandler.Of(interestedObject.GetType(), channel.Event);
        if (handler is null)
            Log.Mistake($"{interestedObject.GetType().Name} registers for \"{eventName}\" but has no Event_{eventName}");
        else if (!channel.Event.Fits(handler.Parameters))
            ReportMismatch(handler, channel.Event);
        channel.Add(new Interest(interestedObject, handler, priority, ++s_registrations));
    }

    public static void RegisterInterests(object interestedObject, params ReadOnlySpan<string> eventNames)
    {
        foreach (string eventName in eventNames)
            RegisterInterest(eventName, interestedObject);
    }

    public static void UnregisterInterest(string eventName, object uninterestedObject) => ChannelOf(eventName).Remove(uninterestedObject);

    public static void UnregisterAllInterest(object uninterestedObject)
    {
        foreach (Channel channel in s_channels.Values)
            channel.Remove(uninterestedObject);
    }

    public static bool IsEventAlreadyFiring(string eventName) => ChannelOf(eventName).Depth > 0;

    public static void GenerateEvent(string eventName) => Raise(eventName, new BusValues<None, None, None>());

    /// <summary>Null counts as no argument, an array of objects as its elements.</summary>
    public static void GenerateEvent<T>(string eventName, T parameter)
    {
        if (!typeof(T).IsValueType && parameter is null or object?[])
            GenerateEvent(eventName, parameter as object?[]);
        else
            Raise(eventName, new BusValues<T, None, None>(1, parameter, default, default));
    }

    public static void GenerateEvent<T1, T2>(string eventName, T1 first, T2 second)
        => Raise(eventName, new BusValues<T1, T2, None>(2, first, second, default));

    public static void GenerateEvent<T1, T2, T3>(string eventName, T1 first, T2 second, T3 third)
        => Raise(eventName, new BusValues<T1, T2, T3>(3, first, second, third));

    public static void GenerateEvent(string eventName, object?[]? parameters)
        => Raise(eventName, new BusValues<object?[], None, None>(parameters?.Length ?? 0, parameters ?? [], default, default));

    internal static void Announce(string eventName, object parameter) => Raised?.Invoke(eventName, [parameter]);

    static void Raise<T1, T2, T3>(string eventName, in BusValues<T1, T2, T3> values)
    {
        Channel channel = ChannelOf(eventName);
        if (!values.Fit(channel.Event))
            ReportWrongRaise(channel.Event, values.Boxed());
        Raised?.Invoke(eventName, values.Boxed());

        int first = s_round.Count, removals = channel.Removals;
        s_round.AddRange(channel.Interests);
        int end = s_round.Count;
        channel.Depth++;
        try
        {
            for (int i = first; i < end; i++)
                if (channel.Removals == removals || channel.Interests.Contains(s_round[i]))
                    Tell(channel, s_round[i], values);
        }
        finally
        {
            channel.Depth--;
            s_round.RemoveRange(first, end - first);
        }
    }

    static void Tell<T1, T2, T3>(Channel channel, in Interest interest, in BusValues<T1, T2, T3> values)
    {
        if (interest.Owner is Component { Exists: false })
        {
            channel.Remove(interest.Owner);
            return;
        }
        try
        {
            if (interest.Handler is { } handler && !handler.TryCall(interest.Owner, values))
                ReportMismatch(handler, channel.Event);
        }
        catch (Exception fault) when (channel.Event.IsFlow)
        {
            Log.Fault(fault, interest.Owner);
        }
    }

    static Channel ChannelOf(string eventName)
    {
        if (s_channels.TryGetValue(eventName, out Channel? channel))
            return channel;
        BusEvent? known = EventCatalogue.Find(eventName);
        if (known is null)
            Log.Mistake($"\"{eventName}\" is not in the event catalogue");
        return s_channels[eventName] = new Channel(known ?? new BusEvent(eventName, "", isFlow: false));
    }

    static void ReportMismatch(BusHandler handler, BusEvent busEvent)
        => Log.Mistake($"{handler} is skipped: it does not take the arguments of {busEvent.Signature}");

    static void ReportWrongRaise(BusEvent busEvent, object?[] values)
    {
        if (s_complaints.Add(busEvent.Name))
            Log.Error($"{busEvent.Signature} was raised with ({string.Join(", ", values.Select(value => value?.GetType().Name))})");
    }

    readonly struct None;

    readonly record struct Interest(object Owner, BusHandler? Handler, Priority Priority, int Number)
    {
        public bool Equals(Interest other) => Number == other.Number;

        public override int GetHashCode() => Number;
    }

    sealed class Channel(BusEvent busEvent)
    {
        public BusEvent Event => busEvent;
        public List<Interest> Interests { get; } = [];
        public int Removals { get; private set; }
        public int Depth { get; set; }

        public void Add(Interest interest)
        {
            int place = Interests.Count;
            while (place > 0 && Interests[place - 1].Priority > interest.Priority)
                place--;
            Interests.Insert(place, interest);
        }

        public void Remove(object owner)
        {
            int index = IndexOf(owner);
            if (index < 0)
                return;
            Interests.RemoveAt(index);
            Removals++;
        }

        public int IndexOf(object owner)
        {
            for (int i = 0; i < Interests.Count; i++)
                if (ReferenceEquals(Interests[i].Owner, owner))
                    return i;
            return -1;
        }
    }
}
