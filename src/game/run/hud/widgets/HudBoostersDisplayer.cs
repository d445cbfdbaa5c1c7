namespace Farlane.Game;

/// <summary>Takes its object out of the HUD in runs without boosters, and in the tutorial.</summary>
public sealed class HudBoostersDisplayer : Component
{
    public static bool IsObjectNeeded() => !TutorialSystem.IsTeaching && Boosters.GetNumberOfActiveBoosters() > 0;

    protected override void Wake() => EventDispatch.RegisterInterest("OnNewGameStarted", this, EventDispatch.Priority.Highest);

    void Event_OnNewGameStarted() => Object.Active = IsObjectNeeded();
}
