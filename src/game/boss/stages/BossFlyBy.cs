using static Farlane.Game.BossMovementController;

namespace Farlane.Game;

/// <summary>His entrance: he overtakes the runner and turns for a bow, at which his clip freezes the game.</summary>
public sealed class BossFlyBy : BossStage
{
    // Both are measured from the left lane beside the runner.
    [Authored] Vector3 m_flybyStartInKestroLocalSpace;
    [Authored] Vector3 m_flybyEndInKestroLocalSpace;

    /// <summary>The share of the way, over seconds.</summary>
    [Authored] Curve m_flybyProgressCurve = new();
    [Authored] float m_flybyAnimTriggerTime = 2;
    [Authored] float m_flybySFXTriggerTime = 4;
    [Authored] bool m_enableBossDrift = true;

    protected override void OnEnabled()
    {
        StartRoutine(Fly());
        StartRoutine(Bow());
        StartRoutine(Taunt());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Animation.BlockIdleAnim = false;
    }

    IEnumerator Fly()
    {
        var start = MovementParameters.InLane(Track.Lane.Left, distance: 0, m_flybyStartInKestroLocalSpace, duration: 0);
        Movement.MoveToDestination(start, m_enableBossDrift, snapToDestination: true);
        Sounds.PlayTransitionSFX();
        yield return null;

        Movement.SetOrientation(m_flybyEndInKestroLocalSpace - m_flybyStartInKestroLocalSpace, trackerSpace: true);
        for (float time = 0; time <= m_flybyProgressCurve.Length; time += Time.Delta)
        {
            float share = Math.Clamp(m_flybyProgressCurve.At(time), 0, 1);
            Movement.MoveToDestination(Vector3.Lerp(m_flybyStartInKestroLocalSpace, m_flybyEndInKestroLocalSpace, share), m_enableBossDrift);
            yield return null;
        }
    }

    IEnumerator Bow()
    {
        yield return Wait.Seconds(m_flybyAnimTriggerTime);
        Animation.PlayAnimation(BossAnim.Flyby);
        // The clip ends high above the picture, where he shall stay.
        Animation.BlockIdleAnim = true;
    }

    IEnumerator Taunt()
    {
        yield return Wait.Seconds(m_flybySFXTriggerTime);
        Sounds.PlayIntroTauntSFX();
    }
}
