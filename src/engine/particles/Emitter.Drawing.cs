/*
 * Draws the particles of one layer with a brush that is dipped once for all of them. Draw works
 * out colour, size and place for each, then paints its tail if the layer has tails, and after it a
 * solid, a cutout or a picture. Turned and AlongItsWay give the half edges of the flat ones,
 * Tumble the rotation of solids. It only reads the particles.
 */
namespace Farlane.Engine;

sealed partial class Emitter
{
    /// <summary>
    /// Compared with the alpha after fade, distance and tint have all been multiplied in.
    /// </summary>
    const float Unseen = .004f;

    /// <summary>The newest first: behind a runner the older ones are nearer to the eye.</summary>
    public void Draw(ParticleBrush brush, in ParticleView view, Colour tint)
    {
        brush.Dip(m_layer.Cover, m_layer.IsLit, m_swarm.Floor, softness: .3f * m_swarm.Scale);
        for (int i = Count - 1; i >= 0; i--)
        {
            ref readonly Particle particle = ref m_particles[i];
            float distance = Vector3.Distance(particle.Place, view.Eye);
            Vector4 colour = new Vector4(PaintOf(particle), m_layer.Fade.At(particle.Share) * view.StrengthAt(distance)) * (Vector4)tint;
            float size = particle.Size * m_layer.Grow.At(particle.Share);
            // Skips the tail as well, so a tail goes when its particle has faded out.
            if (colour.W <= Unseen || size <= 0)
                continue;

            // Nearer and smaller looks the same, but neither road nor runner cuts into it; further and larger, and it never lies over him.
            float nearer = m_layer.Front / MathF.Max(distance, MathF.Max(m_layer.Front * 2, .1f));
            // Front .5 at a distance of 5 gives .1: a tenth of the way to the eye, at nine tenths
            // of the size. A positive Front goes at most halfway, since the divisor is at least
            // twice Front; the .1 prevents a division by 0.
            Vector3 place = Vector3.Lerp(particle.Place, view.Eye, nearer);
            size *= 1 - nearer;

            // Takes the size already made smaller, though the points of the tail are not brought
            // nearer.
            if (HasTails)
                brush.Ribbon(TailOf(i), size * m_layer.TailWidth, view.Eye, colour);
            if (m_layer.Solid is { } solid)
                brush.Lump(solid, place, Tumble(particle), size, view.Eye, colour);
            else if (m_layer.Cutout is { } cutout)
                brush.Cutout(cutout, place, Turned(particle, view, size / 2), colour);
            else
                brush.Picture(m_layer.Picture, place, m_layer.IsStretched ? AlongItsWay(particle, view, size / 2) : Turned(particle, view, size / 2), colour);
        }
    }

    /// <summary>
    /// Number is mixed in so that solids with the same Turn still lie differently, without a throw
    /// of the dice.
    /// </summary>
    static Quaternion Tumble(in Particle particle) => Quaternion.CreateFromYawPitchRoll(particle.Turn, particle.Turn * 1.3f + particle.Number, particle.Number * 2);

    Vector3 PaintOf(in Particle particle)
    {
        Vector3[] colours = m_layer.Colours;
        if (m_layer.IsMixed)
            return colours[particle.Colour];
        (int key, float beyond) = OverLife.Find(particle.Share, colours.Length);
        // Only a positive beyond reads the next colour; with a single colour there is none at key
        // + 1.
        return beyond > 0 ? Vector3.Lerp(colours[key], colours[key + 1], beyond) : colours[key];
    }

    (Vector3 Right, Vector3 Up) Turned(in Particle particle, in ParticleView view, float half)
    {
        // Flat ones lie in the x-z plane of the swarm, others face the view.
        Vector3 right = m_layer.IsFlat ? Vector3.Transform(Vector3.UnitX, m_swarm.Facing) : view.Right;
        Vector3 up = m_layer.IsFlat ? Vector3.Transform(Vector3.UnitZ, m_swarm.Facing) : view.Up;
        (float sin, float cos) = MathF.SinCos(particle.Turn);
        // Turns both edges by the same angle, so they stay at right angles; Tall lengthens only
        // the second.
        return ((right * cos - up * sin) * half, (right * sin + up * cos) * (half * m_layer.Tall));
    }

    /// <summary>Drawn out along the way it seems to fly for somebody who runs along.</summary>
    (Vector3 Right, Vector3 Up) AlongItsWay(in Particle particle, in ParticleView view, float half)
    {
        Vector3 way = particle.Speed + m_swarm.Speed * m_layer.Carry.At(particle.Share) - view.Speed;
        // At right angles to both the way and the line to the eye, which turns the broad side to
        // the viewer.
        Vector3 across = Vector3.Cross(way, view.Eye - particle.Place);
        float tall = half * m_layer.Tall;
        // Nearly 0 when the particle seems to stand still or flies straight along the line of
        // sight. Normalize would fail there, so it faces the view unstretched.
        if (across.LengthSquared() < 1e-6f)
            return (view.Right * half, view.Up * tall);
        // With tall .1, a speed of 10 and Stretch .04 the half length is .1 + .2 = .3.
        return (Vector3.Normalize(across) * half, Vector3.Normalize(way) * (tall + way.Length() * m_layer.Stretch / 2));
    }
}
