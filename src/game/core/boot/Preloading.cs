namespace Farlane.Game;

/// <summary>The part of the boot that pays for first uses, so that no frame of a run has to. Tests save the time.</summary>
static class Preloading
{
    public static bool IsWanted { get; set; }

    public static IEnumerator Run()
    {
        if (!IsWanted)
            yield break;
        foreach (IPreloader preloader in Scenes.FindAll<IPreloader>(evenInactive: true))
            yield return preloader.Preload();
        foreach (SceneObject root in Scenes.Roots)
            WarmUp.Messages(root);
    }
}
