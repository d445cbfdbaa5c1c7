namespace Farlane.Game;

/// <summary>Stands in: which boss comes next.</summary>
public static class BossState
{
    public static AudioClip? GetMusic() => Assets.Find<AudioClip>("music/boss-vorlask");
}
