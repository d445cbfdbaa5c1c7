namespace Farlane.Game;

/// <summary>The dash and the head start, as the runner's movement sees them: both carry him through hazards and over gaps.</summary>
public static class SpeedBoost
{
    public static bool IsDash => DashMonitor.Instance?.isDashing() == true;
    public static bool IsHeadstart => HeadstartMonitor.Instance?.isHeadstarting() == true;
    public static bool IsOn => IsDash || IsHeadstart;

    /// <summary>No jump, roll or dive: he is boosted, or the vehicle has not let go of him yet.</summary>
    public static bool HoldsRunner => IsOn || CharacterAnimationControl.Instance?.ShowingCar == true;
}
