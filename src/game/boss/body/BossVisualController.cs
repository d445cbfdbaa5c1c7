namespace Farlane.Game;

/// <summary>Shows and hides the boss, flashes him when he is hit, and plays his particles.</summary>
public sealed class BossVisualController : Component
{
    const float ShadowRadius = 2.8f;
    const float HighestShadow = 14;

    [Authored] public CallbackList<bool> onVisibleChanged = new();

    [Authored("spawnMineEffect")] ParticleSystem? m_SpawnMineEffect;
    [Authored("spawnMissleEffect1")] ParticleSystem? m_SpawnMissleEffect1;
    [Authored("spawnMissleEffect2")] ParticleSystem? m_SpawnMissleEffect2;
    [Authored] bool isActiveEffectFire = true;
    [Authored("attackImpactEffects")] List<ParticleSystem> m_AttackImpactEffects = [];
    [Authored] ParticleSystem? m_defeatSmoke;

    /// <summary>Flashes a second.</summary>
    [Authored] float m_flashFrequency = 8;
    [Authored] float m_flashTimePerHit = .5f;

    /// <summary>His sooty self, on the same joints.</summary>
    [Authored] Mesh? m_defeatedBoss;
    [Authored] Mesh? m_defeatedVehicle;

    /// <summary>The light behind him that lifts him out of the night.</summary>
    [Authored] Colour m_halo;

    MeshRenderer m_actualBossRenderer = null!;
    MeshRenderer m_bossVehicleRenderer = null!;
    BossMissileChase m_missileController = null!;
    BossMovementController m_movementController = null!;
    bool m_currentlyVisible;
    float m_flashTimer;
    Part m_flashPart = Part.All;

    public enum Part
    {
        Boss,
        Vehicle,
        All,
    }

    /// <summary>Takes effect when the frame's steps are over.</summary>
    public bool Visible { get; set; }

    public bool IsOnScreen
    {
        get
        {
            Box bounds = m_actualBossRenderer.Bounds;
            return Camera.Main is { } camera && new Frustum(camera.View * camera.Projection).Touches(bounds.Centre, bounds.Size.Length() / 2);
        }
    }

    public void Flash(Part part)
    {
        m_flashTimer = m_flashTimePerHit;
        m_flashPart = part;
    }

    public void PlayDefeatSmoke()
    {
        m_defeatSmoke?.Play();
        m_actualBossRenderer.Mesh = m_defeatedBoss ?? m_actualBossRenderer.Mesh;
        m_bossVehicleRenderer.Mesh = m_defeatedVehicle ?? m_bossVehicleRenderer.Mesh;
    }

    public void PlaySpawnMineEffect() => m_SpawnMineEffect?.Play();

    public void PlaySpawnMissileEffect() => (m_missileController.MissileLauncher == 0 ? m_SpawnMissleEffect1 : m_SpawnMissleEffect2)?.Play();

    public void PlayAttackImpactEffect(int attackIndex) => m_AttackImpactEffects.ElementAtOrDefault(attackIndex)?.Play();

    protected override void Wake()
    {
        m_actualBossRenderer = FindRenderer(Tags.BossRenderer);
        m_bossVehicleRenderer = FindRenderer(Tags.BossVehicleRenderer);
        m_missileController = Need<BossMissileChase>();
        m_movementController = Need<BossMovementController>();
        ShowParts();
    }

    protected override void Start()
    {
        ParticleControllerScript.ResetParticle(m_SpawnMineEffect, isActiveEffectFire);
        ParticleControllerScript.ResetParticle(m_SpawnMissleEffect1, isActiveEffectFire);
        ParticleControllerScript.ResetParticle(m_SpawnMissleEffect2, isActiveEffectFire);
    }

    protected override void LateStep()
    {
        if (Visible != m_currentlyVisible)
        {
            m_currentlyVisible = Visible;
            onVisibleChanged.Run(Visible);
        }
        m_flashTimer -= IndependantTimeDelta.Delta;
        ShowParts();
        if (Visible)
            DrawLightAndShadow();
    }

    MeshRenderer FindRenderer(string tag)
        => Utils.FindTagInChildren(Object, tag)?.Get<MeshRenderer>() ?? throw new ContentError($"{Object.Source}: {Object} has no renderer tagged {tag}");

    void ShowParts()
    {
        bool isBlinking = m_flashTimer > 0 && (int)(m_flashTimer * m_flashFrequency * 2) % 2 == 1;
        m_actualBossRenderer.Enabled = m_currentlyVisible && !(isBlinking && m_flashPart != Part.Vehicle);
        m_bossVehicleRenderer.Enabled = m_currentlyVisible && !(isBlinking && m_flashPart != Part.Boss);
    }

    void DrawLightAndShadow()
    {
        Box bounds = m_bossVehicleRenderer.Bounds;
        float radius = bounds.Size.Length() / 2;
        if (Camera.Main is { } camera)
            Draw.Glow(bounds.Centre + Vector3.Normalize(bounds.Centre - camera.Transform.Position) * radius / 2, radius * 1.5f, m_halo);

        if (m_movementController.GetTracker()?.CurrentSplineTransform is not { } road)
            return;
        float height = Vector3.Dot(bounds.Centre - road.Location, road.Up);
        Draw.Shadow(bounds.Centre - road.Up * height, road.Up, ShadowRadius, Utils.MapValue(height, 0, HighestShadow, .6f, 0));
    }
}
