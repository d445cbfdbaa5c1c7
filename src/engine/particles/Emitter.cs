/*
 * Holds the particles of one layer in arrays of fixed size and moves them on with each Step. The
 * living ones are packed in the first Count places of m_particles, and m_tails runs beside it with
 * TailPoints points for each, so both must be shifted together. Step closes the gaps that ended
 * particles leave, so an index holds only until the next Step. ChildrenAtOnce tells how much room
 * the children of this layer need. FindChildren has to run before the first Step, or what is shed
 * or left at the end goes nowhere.
 */
namespace Farlane.Engine;

/// <summary>The particles of one layer of a playing effect. All memory is taken when it is made.</summary>
sealed partial class Emitter
{
    const int TailPoints = 10;

    /// <summary>The pace, in metres a second, for which layers that emit by the way have room.</summary>
    const float UsualPace = 40;

    readonly EffectLayer m_layer;
    readonly Swarm m_swarm;
    readonly Particle[] m_particles;
    readonly Vector3[] m_tails;
    Emitter? m_shed, m_end;

    /// <param name="children">How many particles other layers can have sent here at once.</param>
    public Emitter(EffectLayer layer, Swarm swarm, int children)
    {
        (m_layer, m_swarm) = (layer, swarm);
        // A loop starts its bursts again while old particles still live: a life of 2.5 s in a loop
        // of 1 s makes room for 1 + 3 = 4 rounds.
        int rounds = swarm.Effect.Loops ? 1 + (int)MathF.Ceiling(layer.Life.High / swarm.Effect.Duration) : 1;
        int bursts = layer.Bursts.Sum(burst => burst.Count) * rounds;
        float steady = (layer.Rate + layer.PerUnit * UsualPace) * layer.Life.High;
        m_particles = new Particle[Math.Max(4, bursts + (int)MathF.Ceiling(steady * 1.1f) + children)];
        m_tails = layer.TailSeconds > 0 ? new Vector3[m_particles.Length * TailPoints] : [];
    }

    public int Count { get; private set; }

    bool HasTails => m_tails.Length > 0;

    public int ChildrenAtOnce(EffectLayer child)
    {
        // A parent sheds no longer than it lives, and its children last no longer than theirs, so
        // the shorter life counts: 20 parents at 5 a second, lives of 2 and .5, give 50.
        if (m_layer.Sheds == child.Name)
            return (int)MathF.Ceiling(m_particles.Length * m_layer.ShedRate * MathF.Min(child.Life.High, m_layer.Life.High));
        return m_layer.Ends == child.Name ? m_particles.Length * m_layer.EndCount : 0;
    }

    public void FindChildren(Emitter[] among)
    {
        m_shed = Array.Find(among, other => other.m_layer.Name == m_layer.Sheds);
        m_end = Array.Find(among, other => other.m_layer.Name == m_layer.Ends);
    }

    public void Clear() => (Count, m_due, m_born) = (0, 0, 0);

    public void Move(Vector3 by)
    {
        foreach (ref Particle particle in m_particles.AsSpan(0, Count))
            particle.Place += by;
        foreach (ref Vector3 point in m_tails.AsSpan())
            point += by;
    }

    public void Step(float seconds)
    {
        if (Count == 0)
            return;
        // Drag decays as a power, so two short steps slow a particle as much as one long one.
        float keptSpeed = MathF.Exp(-m_layer.Drag * seconds);
        Quaternion? orbit = m_layer.Orbit == Vector3.Zero ? null : OrbitIn(seconds);
        int kept = 0;
        for (int i = 0; i < Count; i++)
        {
            ref Particle particle = ref m_particles[i];
            particle.Age += seconds;
            if (HasEnded(ref particle))
                continue;
            Fly(ref particle, seconds, keptSpeed);
            if (orbit is { } turn)
                Orbit(ref particle, turn);
            Bounce(ref particle);
            Shed(ref particle, seconds);
            // Survivors slide down over the gaps; kept never passes i, so nothing unread is
            // overwritten. The tail comes after this copy, as its head is read from the new place.
            m_particles[kept] = particle;
            if (HasTails)
                DrawOutTail(i, kept, seconds);
            kept++;
        }
        Count = kept;
    }

    Span<Vector3> TailOf(int particle) => m_tails.AsSpan(particle * TailPoints, TailPoints);

    bool HasEnded(ref Particle particle)
    {
        // Where nothing solid lies below, things land on what the effect stands on: water.
        float floor = m_swarm.Floor ?? m_swarm.Place.Y;
        // Only what falls can land, so a particle born under the floor may still rise out of it.
        bool hasLanded = m_layer.Lands && particle.Place.Y < floor && particle.Speed.Y < 0;
        if (particle.Age < particle.Life && !hasLanded)
            return false;
        if (hasLanded)
            particle.Place.Y = floor + .02f;
        for (int i = 0; i < m_layer.EndCount; i++)
            m_end?.Bear(particle.Place);
        return true;
    }

    void Fly(ref Particle particle, float seconds, float keptSpeed)
    {
        particle.Speed.Y -= m_layer.Fall * m_swarm.Scale * seconds;
        particle.Speed *= keptSpeed;
        if (m_layer.Wander > 0)
            particle.Speed += Breeze(particle) * (m_layer.Wander * m_swarm.Scale * seconds);
        particle.Place += particle.Speed * seconds + m_swarm.Moved * m_layer.Carry.At(particle.Share);
        particle.Turn += particle.Spin * seconds;
    }

    /// <summary>A wind that is the same for neighbours and changes slowly.</summary>
    Vector3 Breeze(in Particle particle)
    {
        Vector3 p = particle.Place * (m_layer.WanderScale / m_swarm.Scale);
        float t = particle.Age * 3 + particle.Number;
        Vector4 waves = Vector4.Sin(new Vector4(p.Y * 1.7f + t, p.X * 1.9f + t * .8f, p.Y * 1.3f + p.X - t, p.Z * 1.1f - t * .7f));
        return new Vector3(waves.X + waves.W, waves.Y, waves.Z);
    }

    Quaternion OrbitIn(float seconds)
    {
        Vector3 turn = m_layer.Orbit * seconds;
        // The turn is given in the effect's own axes: out of its facing, round, and back into it.
        return Quaternion.Normalize(m_swarm.Facing * Quaternion.CreateFromYawPitchRoll(turn.Y, turn.X, turn.Z) * Quaternion.Conjugate(m_swarm.Facing));
    }

    void Orbit(ref Particle particle, Quaternion turn)
    {
        particle.Place = m_swarm.Place + Vector3.Transform(particle.Place - m_swarm.Place, turn);
        particle.Speed = Vector3.Transform(particle.Speed, turn);
    }

    void Bounce(ref Particle particle)
    {
        // Without a floor the sum is null and nothing bounces, as with a negative Bounce.
        if (m_layer.Bounce < 0 || particle.Speed.Y >= 0 || m_swarm.Floor + particle.Size * .3f is not { } lowest || particle.Place.Y >= lowest)
            return;
        particle.Place.Y = lowest;
        particle.Speed *= new Vector3(.7f, -m_layer.Bounce, .7f);
        particle.Spin *= .6f;
    }

    void Shed(ref Particle particle, float seconds)
    {
        // At 30 a second and steps of .05 s, 1.5 is due: one child now, and the half left over
        // makes two the next time.
        for (particle.ShedDue += m_layer.ShedRate * seconds; particle.ShedDue >= 1; particle.ShedDue--)
            m_shed?.Bear(particle.Place, particle.Speed * .2f);
    }

    /// <summary>Each point of a tail runs after the one before it, so a tail is as long as its seconds say at any frame rate.</summary>
    void DrawOutTail(int wasAt, int isAt, float seconds)
    {
        Span<Vector3> tail = TailOf(isAt);
        TailOf(wasAt).CopyTo(tail);
        if (m_layer.IsTailHeld)
            foreach (ref Vector3 point in tail)
                point += m_swarm.Moved;
        tail[0] = m_particles[isAt].Place;
        float follow = 1 - MathF.Exp(-seconds * TailPoints / m_layer.TailSeconds);
        // From the end to the front, so each point follows where the one before it stood; the
        // other way round, the head's move would run down the whole tail at once.
        for (int point = TailPoints - 1; point > 0; point--)
            tail[point] = Vector3.Lerp(tail[point], tail[point - 1], follow);
    }
}
