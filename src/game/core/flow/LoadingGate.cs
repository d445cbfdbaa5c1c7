namespace Farlane.Game;

static class LoadingGate
{
    const double SecondsBetweenWarnings = 10;

    /// <summary>Waits until nothing is missing, and says what is when that takes long.</summary>
    public static IEnumerator Pass(Func<string[]> missing)
    {
        double lastWarning = Time.RealNow;
        while (missing() is { Length: > 0 } names)
        {
            if (Time.RealNow - lastWarning >= SecondsBetweenWarnings)
            {
                lastWarning = Time.RealNow;
                Log.Warning($"Still waiting for {string.Join(", ", names)}");
            }
            yield return null;
        }
    }
}
