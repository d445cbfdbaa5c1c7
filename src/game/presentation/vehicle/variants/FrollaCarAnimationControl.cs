namespace Farlane.Game;

/// <summary>Frolla's vehicle bursts as soon as it begins to drop back.</summary>
public class FrollaCarAnimationControl : ExplodingCarAnimationControl
{
    protected override float ReleaseSeconds => 0;

    protected override void FinishCar()
    {
        activeCar(false);
        activeParticle(true);
        base.FinishCar();
    }
}
