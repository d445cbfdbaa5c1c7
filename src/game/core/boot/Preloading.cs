namespace Farlane.Game;

/// <summary>The part of the boot that pays for first uses, so that no frame of a run has to. Tests save the time.</summary>
static class Preloading
{
    const int PiecesAFrame = 4;

    public static bool IsWanted { get; set; }

    public static IEnumerator Run()
    {
        if (!IsWanted)
            yield break;
        int pieces = 0;
        foreach (IPreloader preloader in Scenes.FindAll<IPreloader>(evenInactive: true))
            for (IEnumerator work = preloader.Preload(); work.MoveNext();)
                if (++pieces % PiecesAFrame == 0)
                    yield return null;
        foreach (SceneObject root in Scenes.Roots)
            WarmUp.Messages(root);
    }
}
