namespace Farlane.Game;

/// <summary>Bursts the enemy beside it and throws its body ahead of the runner.</summary>
public sealed class EnemyExplosion : Component
{
    [Authored] List<Animator> m_animators = [];
    [Authored] string m_triggerBounced = "";
    [Authored] ParticleConfig? m_deathParticleFx;
    [Authored] ParticleConfig? m_dashingDeathParticleFx;

    /// <summary>With the one upwards it makes only the direction of the throw; the forces make its strength.</summary>
    [Authored] float m_ForwardImpluse = 50;
    [Authored] float m_UpImpluse = 10;

    /// <summary>Degrees by which the throw may lean to the side.</summary>
    [Authored] float m_AngleVariation = 45;

    [Authored] float m_maxForce;
    [Authored] float m_ratioForce;
    [Authored] float m_rotateWhenThrow;
    [Authored] List<SceneObject> m_disableWhenThrow = [];

    public Listing<SceneObject> getAllBodySkin() => Get<EnemySkin>()?.GetAllBodySkin() ?? new Listing<SceneObject>([]);

    public Body? getRigidbodyCurrent() => Get<EnemySkin>()?.GetSkinCurrent()?.SkinBody?.Get<Body>();

    public Vector3 CalculateForwardImpulse(KestroSplineTracker kestroSplineTracker) => Impacts.ForwardImpulse(kestroSplineTracker, m_ForwardImpluse);

    public void Explode(KestroSplineTracker kestroSplineTracker, Vector3 forwardImpulse)
    {
        Impacts.Play(m_deathParticleFx, Transform.ToWorld(Vector3.UnitY), Impacts.RoadAt(kestroSplineTracker).Orientation);
        foreach (Animator animator in m_animators)
            Enemy.SetAnimTrigger(animator, m_triggerBounced);
        if (SupportPools.EnemyChunks is not null)
            SpawnFragments(kestroSplineTracker, forwardImpulse);
    }

    public void SpawnFragments(KestroSplineTracker kestroSplineTracker, Vector3 forwardsImpulse)
    {
        if (getRigidbodyCurrent() is not { } body)
            return;
        ActiveObject(false);
        body.Transform.LocalRotation = Maths.Around(Vector3.UnitY, m_rotateWhenThrow);
        (body.HasGravity, body.IsKinematic) = (true, false);

        LightweightTransform road = Impacts.RoadAt(kestroSplineTracker);
        Vector3 up = Vector3.Transform(road.Up * m_UpImpluse, Maths.Around(road.Forwards, Chance.Share * m_AngleVariation));
        body.Push(Vector3.Normalize(up + forwardsImpulse) * m_maxForce * m_ratioForce);
    }

    /// <summary>The enemy leaves the road.</summary>
    public void DestroyEnemy()
    {
        foreach (SceneObject body in getAllBodySkin())
            EnemyParticleEffect.Instance?.PlayAt(body.Transform.Position);
        resetVelocity();
    }

    public void resetVelocity()
    {
        foreach (SceneObject skin in getAllBodySkin())
        {
            if (skin.Get<Body>() is not { } body)
                continue;
            (body.Velocity, body.HasGravity, body.IsKinematic) = (Vector3.Zero, false, true);
            (skin.Transform.LocalPosition, skin.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        }
        ActiveObject(true);
    }

    /// <summary>Switches the parts that do not fly along.</summary>
    public void ActiveObject(bool isActvie)
    {
        foreach (SceneObject part in m_disableWhenThrow)
            part.Active = isActvie;
    }

    protected override void OnEnabled() => resetVelocity();

    void OnDeath(object[] onDeathParams)
    {
        (KestroSplineTracker runner, bool isCleared) = HazardDeath.Of(onDeathParams);
        Need<Enemy>().SwitchColliders(false);
        if (isCleared)
            return;
        if (SpeedBoost.IsOn)
            Impacts.Play(m_dashingDeathParticleFx, Transform.Position, Impacts.RoadAt(runner).Orientation);
        Explode(runner, CalculateForwardImpulse(runner));
    }
}
