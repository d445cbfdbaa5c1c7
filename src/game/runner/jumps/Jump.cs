namespace Farlane.Game;

/// <summary>A jump under way. The runner's own passes by this, and so does the copy of whoever wants to know where it will take him.</summary>
public record struct Jump(IJumpCurve Curve)
{
    public float Time { get; private set; }

    public readonly float Duration => Curve.JumpDuration;
    public readonly float TimeRemaining => Duration - Time;
    public readonly float Height => Curve.CalculateHeight(Time);

    public static Jump FromApex(IJumpCurve curve) => new(curve) { Time = curve.JumpDuration / 2 };

    /// <summary>True when its time is over.</summary>
    public bool Advance(float seconds, bool pauseHalfway = false)
    {
        float time = Time + seconds;

        // A jump that is past its apex is held where it is, not lifted back there.
        if (pauseHalfway)
            time = Math.Min(time, Math.Max(Duration / 2, Time));
        Time = Math.Min(time, Duration);
        return time > Duration;
    }
}
