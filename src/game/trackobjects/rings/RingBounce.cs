namespace Farlane.Game;

/// <summary>The flight of one lost ring.</summary>
public abstract class RingBounce
{
    const float LeastScatter = .2f, MostScatter = 3;

    public abstract void ResetBounce(Vector3 source, float currentSpeed, Vector3 forward);

    public abstract void UpdateBounce();

    public abstract Vector3 GetBouncePosition();

    public virtual void Stop()
    {
    }

    /// <summary>A throw upwards and to any side.</summary>
    protected static Vector3 Ejection(float leastUp, float mostUp) => new(Scatter(), Chance.Between(leastUp, mostUp), Scatter());

    static float Scatter() => Chance.Between(LeastScatter, MostScatter) * (Chance.Share <= .5f ? -1 : 1);
}
