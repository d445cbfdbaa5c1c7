using System.Runtime.InteropServices;

namespace Farlane.Game;

/// <summary>The tube behind a runner who flies at an enemy, or behind his weapon as it flies at a boss, in his own colour.</summary>
public sealed class Trail : Component
{
    const int MostPoints = 32;
    const float HeadHeight = .5f;
    const float WeaponGlowRadius = 1;
    const float WeaponThickness = .8f;

    /// <summary>How far its head pales towards white.</summary>
    const float Heat = .3f;

    readonly List<Vector3> m_trailPoints = new(MostPoints + 1);
    readonly List<Vertex> m_vertices = [];
    readonly List<int> m_triangles = [];

    [Authored] Material m_trailMaterial = null!;
    [Authored] int m_numberOfTubeSections = 16;
    [Authored] float m_tubeRadius = .5f;

    /// <summary>So far behind the runner it has faded away.</summary>
    [Authored] float m_zeroAlphaDistance = 5;

    Mesh m_tube = null!;
    bool m_activated;

    public static Trail? m_instance { get; private set; }

    public void activate() => m_activated = true;

    public void deactivate() => m_activated = false;

    protected override void Wake()
    {
        m_instance = this;
        m_vertices.Capacity = MostPoints * m_numberOfTubeSections;
        m_triangles.Capacity = m_vertices.Capacity * 6;
        m_tube = new Mesh(m_vertices.Capacity);
        EventDispatch.RegisterInterest("OnKestroDeath", this);
    }

    protected override void LateStep()
    {
        if (!m_activated || Kestro.Tracker is not { } runner || Kestro.RenderManager is not { } look)
        {
            m_trailPoints.Clear();
            return;
        }
        if (!runner.IsSpringJumping)
            Extend(runner.Transform.Position + Vector3.UnitY * HeadHeight, MotionAttackState.getFrameMovement());
        else if (Kestro.AnimationControl?.ThrownWeapon is { } weapon)
            FollowWeapon(weapon.Position, look.m_trailColor);
        if (m_trailPoints.Count < 2)
            return;
        Shape(look.m_trailColor, runner.IsSpringJumping ? m_tubeRadius * WeaponThickness : m_tubeRadius);
        Draw.Mesh(m_tube, m_trailMaterial, Matrix4x4.Identity);
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_OnKestroDeath() => deactivate();

    /// <summary>The weapon is small beside a boss, so it shines.</summary>
    void FollowWeapon(Vector3 weapon, Colour colour)
    {
        Extend(weapon, firstStep: Vector3.Zero);
        Draw.Glow(weapon, WeaponGlowRadius, colour);
        Draw.Glint(weapon, WeaponGlowRadius, Colour.White);
    }

    /// <summary>A new trail begins with the step that he has just made.</summary>
    void Extend(Vector3 head, Vector3 firstStep)
    {
        if (m_trailPoints.Count == 0)
            m_trailPoints.Add(head - firstStep);
        if (head == m_trailPoints[0])
            return;

        // Two steps that are together shorter than two points' share of the length become one. With a point for every frame, all would
        // be used up near the head on a fast screen and in slow motion, and the trail would break off there.
        if (m_trailPoints.Count > 1 && Vector3.Distance(head, m_trailPoints[1]) < 2 * m_zeroAlphaDistance / MostPoints)
            m_trailPoints[0] = head;
        else
            m_trailPoints.Insert(0, head);
        if (m_trailPoints.Count > MostPoints)
            m_trailPoints.RemoveAt(MostPoints);
    }

    void Shape(Colour colour, float radius)
    {
        m_vertices.Clear();
        m_triangles.Clear();
        Vector3 back = Vector3.Normalize(m_trailPoints[^1] - m_trailPoints[0]);
        float strength = 1;
        for (int i = 0; i < m_trailPoints.Count && strength > 0; i++)
        {
            strength = Math.Max(0, 1 - Vector3.Distance(m_trailPoints[0], m_trailPoints[i]) / m_zeroAlphaDistance);
            Colour lit = Colour.Lerp(colour, Colour.White, strength * Heat);
            AddHoop(m_trailPoints[i], back, radius * strength, (Vector4)(lit * lit) with { W = strength });
        }
        m_tube.Set(CollectionsMarshal.AsSpan(m_vertices), CollectionsMarshal.AsSpan(m_triangles));
    }

    /// <summary>It thins as it fades, since the camera looks right down it. Its front is closed by the runner himself.</summary>
    void AddHoop(Vector3 middle, Vector3 axis, float radius, Vector4 light)
    {
        int sides = m_numberOfTubeSections, first = m_vertices.Count;
        Vector3 spoke = Vector3.Transform(Vector3.UnitY * radius, Maths.LookRotation(axis, Vector3.UnitY));
        for (int side = 0; side < sides; side++)
        {
            Vector3 position = middle + Vector3.Transform(spoke, Maths.Around(axis, 360f * side / sides));
            m_vertices.Add(new Vertex { Position = position, Uv = new(0, .5f), Colour = light });
            int here = first + side, next = first + (side + 1) % sides;
            if (first > 0)
                m_triangles.AddRange(here - sides, here, next, here - sides, next, next - sides);
        }
    }
}
