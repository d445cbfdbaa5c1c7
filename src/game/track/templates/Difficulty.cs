namespace Farlane.Game;

/// <summary>How hard the road is, from 0 to 10, by the distance run. Newcomers get a softer curve.</summary>
public sealed class Difficulty : MonoSingleton<Difficulty>
{
    // Only the keys count: between them the difficulty rises in a straight line.
    [Authored] Curve m_normal = Curve.Flat(0);
    [Authored] Curve m_soft = Curve.Flat(0);
    [Authored] int m_softRuns = 3;

    public static bool IsAvaliable => Instance.Exists && Kestro.Tracker.Exists;

    static bool IsSoft => PlayerStats.GetStat(PlayerStats.StatNames.NumberOfRuns_Total) <= Instance.m_softRuns;

    public static string GetDifficultyCurveName() => IsSoft ? "Soft" : "Normal";

    public static float GetDifficultyAtKestroDistance() => IsAvaliable ? GetDifficultyAt(Kestro.Tracker!.DistanceTravelled) : 0;

    public static float GetDifficultyAt(float runDistance)
    {
        Curve curve = IsSoft ? Instance.m_soft : Instance.m_normal;
        for (int i = 1; i < curve.Count; i++)
            if (runDistance < curve[i].Time)
                return Utils.MapValue(runDistance, curve[i - 1].Time, curve[i].Time, curve[i - 1].Value, curve[i].Value);
        return curve[curve.Count - 1].Value;
    }
}
