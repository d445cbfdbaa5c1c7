namespace Farlane.Game;

/// <summary>A courier who does not climb out of the vehicle: he sits until it is gone from under him, and lands in a puff.</summary>
public abstract class ThrownOutAnimationControl : KestroAnimationControl
{
    [Authored] ParticleConfig particleExitCar = null!;

    Alarm m_landing;

    protected override void Step()
    {
        base.Step();
        if (!m_landing.Rings() || CharacterAnimationControl.Instance.StateCharacter == STATE_CHARACTER.CAR)
            return;
        LeaveSeat();
        ParticleManager.Instance.PlayParticleWithoutPool(particleExitCar);
    }

    protected override void beginFinishDash() => m_landing.Set(ConfigTimeAnimation.Instance.TimeBeginStopZumboCar);

    protected override void finishShowCar(Transform? beginTransform)
    {
        LeaveSeat();
        base.finishShowCar(beginTransform);
    }

    void LeaveSeat()
    {
        if (!isPlayAnimDrive)
            return;
        isPlayAnimDrive = false;
        activeShadow(true);
        StopAnimation();
        RestartRun();
    }
}
