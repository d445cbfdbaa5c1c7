namespace Farlane.Game;

/// <summary>Stays close behind a crash; at a fall it stays up on the road and follows part of the way.</summary>
public sealed class CameraTypeDeath : CameraType
{
    const float Distance = 5, Rise = .6f;

    // For an upright and for a wide window, which would else cut off the splash. Keeping further back instead would show the road's end.
    static readonly Vector2 s_shareOfFall = new(.5f, .1f);

    Vector3 initialDeathCamPos, previousDeathCamPos;
    bool m_isFallDeath;

    public override string Name => "DeathCam";

    public void OnCharacterDeath(bool isDeathFall) => m_isFallDeath = isDeathFall;

    public override void onActive()
    {
        // Before the first pose, which a fall takes from here.
        if (Kestro.MeshTransform.Exists)
            initialDeathCamPos = previousDeathCamPos = Kestro.MeshTransform.Position;
        base.onActive();
    }

    protected override void Wake()
    {
        DeathControl.Api.onCharacterDeath += OnCharacterDeath;
        Object.Active = false;
    }

    protected override void OnDestroyed() => DeathControl.Api.onCharacterDeath -= OnCharacterDeath;

    protected override void LateStep()
    {
        if (Kestro.MeshTransform is not { } mesh)
            return;
        if (!m_isFallDeath)
            initialDeathCamPos = previousDeathCamPos = mesh.Position;
        Vector3 level = mesh.Position with { Y = initialDeathCamPos.Y };
        bool isAhead = Vector3.Dot(mesh.Forward, level - previousDeathCamPos) > 0;
        previousDeathCamPos = isAhead ? Vector3.Lerp(initialDeathCamPos, level, WindowShape.Pick(s_shareOfFall)) : level;

        // A crash turns him round: behind him would be beyond the wall.
        LightweightTransform road = Kestro.Tracker?.IdealPosition ?? new LightweightTransform(mesh);
        CachedLookAt = previousDeathCamPos + Vector3.Normalize(road.Up * Rise - road.Forwards) * Distance;
        Transform.Place(CachedLookAt, road.Orientation);
    }
}
