namespace Farlane.Game;

/// <summary>Floats above a lane until the runner touches it. Once collected it stays placed, unseen, until its segment goes.</summary>
public abstract class Pickup : SpawnableObject
{
    const float ShadowRadius = 0.7f;
    const float ShadowStrength = 0.35f;

    [Authored] float m_height = 1;

    ParticleSystem? m_particleSystem;

    public bool IsCollected { get; private set; }

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        Transform.Position += Transform.Up * m_height;
        Show(true);
        m_particleSystem?.Play();
    }

    /// <summary>The runner has touched it. Only the first time counts.</summary>
    public void notifyCollection()
    {
        if (IsCollected)
            return;

        m_particleSystem?.Stop();
        m_particleSystem?.Clear();
        Show(false);
        OnCollected();
    }

    protected override void Wake() => m_particleSystem = Get<ParticleSystem>(Reach.AllChildren);

    // Without its shadow nobody can tell above which lane it floats.
    protected override void LateStep()
    {
        if (!IsCollected)
            Draw.Shadow(Transform.Position - Transform.Up * m_height, Transform.Up, ShadowRadius, ShadowStrength);
    }

    protected virtual void OnCollected()
    {
    }

    void Show(bool isThere)
    {
        IsCollected = !isThere;
        foreach (Component part in Object.GetAll<Component>(Reach.Children))
            if (part is Renderer or Collider)
                part.Enabled = isThere;
    }
}
