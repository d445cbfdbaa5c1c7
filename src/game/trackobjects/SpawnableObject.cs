namespace Farlane.Game;

/// <summary>The root of everything that a generator puts on the road and takes back into its pool.</summary>
public class SpawnableObject : Component
{
    OnEvent? m_onDeathDelegates;

    public delegate void OnEvent(SpawnableObject spawnable);

    /// <summary>How often it has been placed: tells this appearance of a pooled object from its earlier ones.</summary>
    public int Placement { get; private set; }

    public virtual void Place(OnEvent onDestroy, Track onTrack, Spline onSpline) => Place(onDestroy);

    public void Place(OnEvent onDestroy)
    {
        Placement++;

        // The same generator places it again and again; it is told once.
        m_onDeathDelegates -= onDestroy;
        m_onDeathDelegates += onDestroy;
    }

    public virtual void DestroySelf() => m_onDeathDelegates?.Invoke(this);

    public void RequestDestruction() => DestroySelf();
}
