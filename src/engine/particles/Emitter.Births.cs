/*
 * Gives birth to the particles of one layer. Emit turns the bursts and rates of a time step into
 * calls of Bear, which picks a start and a direction by the layer's Birthplace, turns and scales
 * them with the swarm, and fills the next free slot of m_particles. All chance comes from the
 * swarm's Dice, so the order of throws decides what a seed looks like.
 */
using static Farlane.Engine.EffectLayer;

namespace Farlane.Engine;

sealed partial class Emitter
{
    /// <summary>Steps of this share of a whole never meet and never leave a hole, however many are taken.</summary>
    const float GoldenStep = .381966f;

    /// <summary>
    /// Numbers the particles and drives EvenShare, so each birth moves on round the circle.
    /// </summary>
    int m_born;
    /// <summary>
    /// The part of a birth left over from earlier steps: at rate 20 and 60 steps a second each step
    /// adds a third, and about every third one bears a particle.
    /// </summary>
    float m_due;

    Dice Dice => m_swarm.Dice;

    /// <summary>Lets the layer's bursts and rate run from one moment of the effect to the next.</summary>
    public void Emit(float from, float to)
    {
        // from counts and to does not, so with steps that join, a burst on the border comes once.
        foreach ((float at, int count) in m_layer.Bursts)
            for (int i = 0; at >= from && at < to && i < count; i++)
                Bear(m_swarm.Place);

        // The part of the step that lies within During. Outside it is negative, and so births is
        // too, which ends the method below.
        float seconds = MathF.Min(to, m_layer.During.High) - MathF.Max(from, m_layer.During.Low);
        float births = (m_layer.Rate + m_layer.PerUnit * m_swarm.Speed.Length()) * seconds;
        if (births <= 0)
            return;
        m_due += births;
        while (m_due >= 1)
        {
            // Spread over the frame: at 30 metres a second they would stand in clumps otherwise.
            m_due--;
            // With 3 births and nothing left over, the ages are 2/3, 1/3 and 0 of the step.
            float age = seconds * MathF.Min(m_due / births, 1);
            // Moves the anchor back to where the swarm was at that age, except for the share of
            // the way that is carried along.
            Bear(m_swarm.Place - m_swarm.Speed * (age * (1 - m_layer.Carry.At(0))), age: age);
        }
    }

    public void Bear(Vector3 anchor, Vector3 inherited = default, float age = 0)
    {
        // A full emitter drops the birth silently, before any dice are thrown.
        if (Count == m_particles.Length)
            return;
        float scale = m_swarm.Scale;
        (Vector3 offset, Vector3 way) = PickStart();
        // Only the start and its direction follow the hoop's facing; Middle and Push keep to the
        // swarm's own.
        Quaternion facing = m_layer.From == Birthplace.Hoop ? m_swarm.HoopFacing : m_swarm.Facing;
        m_particles[Count] = new Particle
        {
            Place = anchor + (Vector3.Transform(offset * m_swarm.Extent, facing) + Vector3.Transform(m_layer.Middle, m_swarm.Facing)) * scale,
            Speed = (Vector3.Transform(way * Dice.Throw(m_layer.Speed), facing) + Vector3.Transform(m_layer.Push, m_swarm.Facing)) * scale + inherited,
            Life = Dice.Throw(m_layer.Life),
            Size = Dice.Throw(m_layer.Size) * scale,
            Turn = Dice.Throw(m_layer.Turn) * MathF.Tau,
            Spin = Dice.Throw(m_layer.Spin) * MathF.Tau,
            Colour = (int)(Dice.Throw() * m_layer.Colours.Length),
            Number = m_born++,
            Age = age,
        };
        // Sets the whole tail to the birthplace, or the ribbon would begin with points of the
        // particle that had this slot before.
        if (HasTails)
            TailOf(Count).Fill(m_particles[Count].Place);
        Count++;
    }

    (Vector3 Offset, Vector3 Way) PickStart() => m_layer.From switch
    {
        Birthplace.Ball or Birthplace.Dome => OnBall(),
        Birthplace.Ring or Birthplace.Hoop or Birthplace.Disc => OnCircle(),
        Birthplace.Box => InBox(),
        Birthplace.Cone => InCone(),
        _ => (Vector3.Zero, Vector3.UnitY),
    };

    (Vector3, Vector3) OnBall()
    {
        // An even height with an even angle covers the surface of a ball evenly; even angles for
        // both would crowd the poles. Abs folds the lower half up for the dome.
        float height = Dice.Throw() * 2 - 1, flat = MathF.Sqrt(1 - height * height);
        (float sin, float cos) = MathF.SinCos(Dice.Throw() * MathF.Tau);
        var way = new Vector3(flat * sin, m_layer.From == Birthplace.Dome ? MathF.Abs(height) : height, flat * cos);
        return (way * m_layer.Spread.X, way);
    }

    (Vector3, Vector3) OnCircle()
    {
        (float sin, float cos) = MathF.SinCos(EvenShare(chance: .06f) * MathF.Tau);
        Vector3 rim = m_layer.From == Birthplace.Hoop ? new(sin, cos, 0) : new(sin, 0, cos);
        // The root spreads a disc evenly by area: half of the particles lie beyond .71 of the
        // radius.
        float reach = m_layer.From == Birthplace.Disc ? MathF.Sqrt(Dice.Throw()) : 1;
        return (rim * m_layer.Spread.X * reach, rim);
    }

    (Vector3, Vector3) InBox()
    {
        Vector3 place = (new Vector3(EvenShare(chance: .1f), Dice.Throw(), Dice.Throw()) - new Vector3(.5f)) * m_layer.Spread;
        // Normalize would give NaN for a place exactly in the middle, so that one goes up.
        return (place, place == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(place));
    }

    (Vector3, Vector3) InCone()
    {
        (float outward, float upward) = MathF.SinCos(float.DegreesToRadians(m_layer.Spread.X) * MathF.Sqrt(Dice.Throw()));
        (float sin, float cos) = MathF.SinCos(EvenShare(chance: .1f) * MathF.Tau);
        var way = new Vector3(outward * sin, upward, outward * cos);
        // "with" binds before the product: the start stays level, and the further out a particle
        // flies, the further out it begins.
        return (way with { Y = 0 } * m_layer.Spread.Y, way);
    }

    /// <summary>Even steps with a little chance: a burst never leaves a hole on one side.</summary>
    float EvenShare(float chance) => (m_born * GoldenStep + Dice.Throw() * chance) % 1;
}
