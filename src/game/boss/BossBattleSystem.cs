namespace Farlane.Game;

/// <summary>Stands in: the phases of a boss battle. No scene has one.</summary>
public sealed class BossBattleSystem : Component
{
    public static BossBattleSystem? Instance => null;

    public bool BattleInProgress => false;

    public bool IsEnabled() => false;
    public bool IsGestureValid(MotionState.GestureType gesture) => true;
    public bool IsGestureStrafeFlipped() => false;
    public void UpdateSystem(float distance) { }
    public Phase? GetPhase(int phaseIndex) => null;

    public sealed class Phase
    {
        public CameraScheduler.GameCameraType CameraType { get; set; }
    }
}
