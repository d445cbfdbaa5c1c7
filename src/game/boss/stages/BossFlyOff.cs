/*
 * Sends the boss off as soon as the stage is enabled, in two routines that run side by side.
 * Escape takes its steps in order: a low spot in the middle lane, the leap's clip, then the climb.
 * Laugh has its own delay, counted from the same moment. FlyOn measures both delays in road, so
 * they rest while his travelled distance does.
 */
using static Farlane.Game.BossMovementController;

namespace Farlane.Game;

/// <summary>Out of mines, he lets the runner come close, crouches and leaps into the sky.</summary>
public sealed class BossFlyOff : BossStage
{
    const float MoveSeconds = 1;

    [Authored] Vector3 m_escapeDestination = new(0, 10, 0);

    /// <summary>Its last value is the share of the way that he goes.</summary>
    [Authored] Curve m_escapeCurve = new();
    [Authored] float m_escapeDistanceFromKestro = 10;
    [Authored] float m_preEscapeYDistanceFromSpline = 1.3f;
    [Authored] float m_preEscapeAnimationTriggerTime = 1;
    [Authored] float m_escapeSFXTriggerTime = 1;
    [Authored] bool m_enableBossDrift = true;
    [Authored] float m_cameraWobbleIntensity = 2;

    protected override void OnEnabled()
    {
        StartRoutine(Escape());
        StartRoutine(Laugh());
    }

    IEnumerator Escape()
    {
        Vector3 low = Vector3.UnitY * m_preEscapeYDistanceFromSpline;
        Movement.MoveToDestination(MovementParameters.InLane(Track.Lane.Middle, m_escapeDistanceFromKestro, low, MoveSeconds), m_enableBossDrift);
        yield return FlyOn(m_preEscapeAnimationTriggerTime);

        Animation.PlayAnimation(BossAnim.FlyOff);
        Animation.SwitchToFlyOffPhase();
        yield return Wait.Seconds(Animation.GetCharacterAnimationLength(BossAnim.FlyOff));

        CameraWobble.WobbleCamera(m_cameraWobbleIntensity);
        Sounds.PlayTransitionSFX();
        // The curve's end value alone is read. At .5, with the default heights of 1.3 and 10, he
        // would climb to 5.65.
        float share = Math.Clamp(m_escapeCurve.At(m_escapeCurve.Length), 0, 1);
        Movement.MoveToDestination(Vector3.Lerp(low, m_escapeDestination, share), useDrift: false);
    }

    IEnumerator Laugh()
    {
        yield return FlyOn(m_escapeSFXTriggerTime);
        Sounds.PlayFlyOffSFX();
    }

    /// <summary>Waits for so many seconds' worth of road.</summary>
    IEnumerator FlyOn(float seconds)
    {
        // Fixed once, with the Pace of that moment: 2 seconds at a Pace of 20 make 40 units, even
        // if the Pace changes on the way.
        float end = Movement.SplineDistanceTravelled + Pace * seconds;
        while (Movement.SplineDistanceTravelled < end)
            yield return null;
    }
}
