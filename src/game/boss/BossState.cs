namespace Farlane.Game;

/// <summary>Stands in: which boss comes next. None does.</summary>
public sealed class BossState : MonoSingleton<BossState>
{
    public string? NextBossName => null;
    public string? CurrentBossName => null;

    public static AudioClip? GetMusic() => Assets.Find<AudioClip>("music/boss-vorlask");

    public IEnumerator LoadBoss()
    {
        yield break;
    }
}
