/*
 * Arms its collider on enabling and switches it off at the first collision, while type,
 * destination and flags are read from the attached SpringTV.
 */
namespace Farlane.Game;

/// <summary>Throws the runner to the next section. It fires once.</summary>
public sealed class Spring : SpawnableObject
{
    Collider? m_collider;
    SpringTV m_tv = null!;

    public void SetTV(SpringTV tv)
    {
        m_tv = tv;
        tv.Object.MoveTo(Object);
    }

    /// <summary>
    /// This and the two getters below need SetTV to have run, since m_tv is null until then.
    /// </summary>
    public SpringTV.Type GetSpringType() => m_tv.SpringType;

    public int GetDestination() => m_tv.SpringDestination;

    public SpringTV.CreateFlags GetCreateFlags() => m_tv.SpringCreateFlags;

    public void OnCollision() => m_collider?.Enabled = false;

    protected override void Wake() => m_collider = Get<Collider>(Reach.AllChildren);

    protected override void OnEnabled() => m_collider?.Enabled = true;
}
