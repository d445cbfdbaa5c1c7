namespace Farlane.Game;

/// <summary>Stands in: the wheel's counters, as a root of the load event.</summary>
public sealed class WheelofFortuneAnalytics : MonoSingleton<WheelofFortuneAnalytics>
{
    public int TotalSpins => 0;

    public bool WasLastSpinFree() => true;

    protected override void Start() => LoadEvent.RegisterInterest(this);
}
