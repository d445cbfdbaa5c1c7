namespace Farlane.Engine;

/// <summary>One effect as it plays: an emitter for each layer, and what they share. Takes no memory once it is made.</summary>
sealed class Swarm
{
    const float WarmStep = .02f;

    /// <summary>Whoever comes further in one step was put there, and takes all particles along.</summary>
    const float LongestStep = 25;

    static readonly Quaternion s_upToForward = Maths.Around(Vector3.UnitX, 90);

    readonly Emitter[] m_emitters;
    Vector3 m_stoodAt, m_towed;
    float m_time;
    bool m_isFresh = true;

    public Swarm(Effect effect)
    {
        Effect = effect;
        m_emitters = new Emitter[effect.Layers.Count];
        for (int i = 0; i < m_emitters.Length; i++)
        {
            EffectLayer layer = effect.Layers[i];
            int children = 0;
            foreach (Emitter parent in m_emitters.AsSpan(0, i))
                children += parent.ChildrenAtOnce(layer);
            m_emitters[i] = new Emitter(layer, this, children);
            NeedsFloor |= layer.NeedsFloor;
        }
        foreach (Emitter emitter in m_emitters)
            emitter.FindChildren(m_emitters);
    }

    public Effect Effect { get; }
    public Dice Dice { get; } = new();
    public bool NeedsFloor { get; }
    public bool IsEmitting { get; set; }

    /// <summary>Where particles start.</summary>
    public Vector3 Place => m_stoodAt + m_towed;
    public Quaternion Facing { get; private set; } = Quaternion.Identity;

    /// <summary>Hoops stand facing the eye, or from the side they would be a line.</summary>
    public Quaternion HoopFacing { get; private set; } = Quaternion.Identity;
    public float Scale { get; private set; } = 1;
    public Vector3 Extent { get; set; } = Vector3.One;

    /// <summary>Height at which solids bounce and dust melts into the ground; null where there is none.</summary>
    public float? Floor { get; set; }

    /// <summary>How far it came in the last step. Particles come along as far as their layer's "carry" says.</summary>
    public Vector3 Moved { get; private set; }
    public Vector3 Speed { get; private set; }

    public int Count
    {
        get
        {
            int count = 0;
            foreach (Emitter emitter in m_emitters)
                count += emitter.Count;
            return count;
        }
    }

    /// <summary>Starts from the beginning, at the place of the next step. Particles of an earlier play live on.</summary>
    public void Play() => (m_time, IsEmitting, m_isFresh) = (0, true, true);

    public void Clear()
    {
        foreach (Emitter emitter in m_emitters)
            emitter.Clear();
    }

    /// <summary>So many particles of the first layer.</summary>
    public void Emit(int count, Vector3 at)
    {
        if (Count == 0)
            (m_stoodAt, m_towed) = (at, Vector3.Zero);
        for (int i = 0; i < count && m_emitters.Length > 0; i++)
            m_emitters[0].Bear(at);
    }

    /// <param name="toEye">Without one, as on pages, hoops face forward.</param>
    public void Pose(Quaternion turn, float scale, Vector3 toEye = default)
    {
        Facing = Effect.RisesForward ? turn * s_upToForward : turn;
        Scale = scale;
        Vector3 seenFrom = Vector3.Transform(toEye, Quaternion.Conjugate(Facing));
        HoopFacing = Facing * Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(seenFrom.X, seenFrom.Z));
    }

    public void Step(float seconds, Vector3 place, Vector3 tow)
    {
        if (m_isFresh)
            Begin(place);
        if (seconds <= 0)
            return;
        Vector3 travelled = place - m_stoodAt;
        if (travelled.LengthSquared() > LongestStep * LongestStep)
        {
            foreach (Emitter emitter in m_emitters)
                emitter.Move(travelled);
            travelled = Vector3.Zero;
        }
        m_stoodAt = place;
        m_towed += tow * seconds;
        Advance(seconds, travelled + tow * seconds);
    }

    public void Draw(ParticleBrush brush, in ParticleView view, Colour tint)
    {
        foreach (Emitter emitter in m_emitters)
            emitter.Draw(brush, view, tint);
    }

    void Begin(Vector3 place)
    {
        (m_stoodAt, m_towed, m_isFresh) = (place, Vector3.Zero, false);
        for (float time = 0; Effect.Loops && IsEmitting && time < Effect.Warm; time += WarmStep)
            Advance(WarmStep, Vector3.Zero);
    }

    void Advance(float seconds, Vector3 moved)
    {
        (Moved, Speed) = (moved, moved / seconds);
        foreach (Emitter emitter in m_emitters)
            emitter.Step(seconds);
        if (!IsEmitting)
            return;
        EmitUntil(MathF.Min(m_time + seconds, Effect.Duration));
        m_time += seconds;
        if (m_time < Effect.Duration)
            return;
        IsEmitting = Effect.Loops;
        float intoNextRound = m_time % Effect.Duration;
        m_time = 0;
        if (IsEmitting)
            EmitUntil(intoNextRound);
        m_time = intoNextRound;
    }

    void EmitUntil(float time)
    {
        foreach (Emitter emitter in m_emitters)
            emitter.Emit(m_time, time);
    }
}
