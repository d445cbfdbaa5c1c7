namespace Farlane.Game;

/// <summary>The live event's section of the debug page.</summary>
public sealed class EventCheats : Component
{
    public void FillCounter() => EventProgress.DEBUG_CheatFillCounter();
}
