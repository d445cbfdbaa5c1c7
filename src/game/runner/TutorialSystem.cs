namespace Farlane.Game;

/// <summary>Stands in: the first run, which nobody has to play.</summary>
public static class TutorialSystem
{
    public static bool isTrackTutorialEnabled() => false;
}
