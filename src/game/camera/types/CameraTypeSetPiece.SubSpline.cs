namespace Farlane.Game;

public sealed partial class CameraTypeSetPiece
{
    /// <summary>The camera's way from one pose to the next, sampled so that it can be walked at an even pace.</summary>
    public sealed class SubSpline
    {
        readonly List<float> m_cachedDistances = new(32);
        readonly List<LightweightTransform> m_cachedTransforms = new(32);

        /// <summary>The pose at a share of the way's length.</summary>
        public LightweightTransform this[float normalisedDistance]
        {
            get
            {
                float distance = normalisedDistance * m_cachedDistances[^1];
                int found = m_cachedDistances.BinarySearch(distance), after = ~found;
                if (found >= 0 || after == 0 || after == m_cachedDistances.Count)
                    return m_cachedTransforms[found >= 0 ? found : after == 0 ? 0 : ^1];
                float share = Utils.MapValue(distance, m_cachedDistances[after - 1], m_cachedDistances[after], 0, 1);
                return LightweightTransform.Lerp(m_cachedTransforms[after - 1], m_cachedTransforms[after], share);
            }
        }

        /// <summary>From one of the poses to the one after it, bent by their neighbours.</summary>
        public void Lay(List<LightweightTransform> poses, int from, float step, float resolution)
        {
            Spline.ControlList places = default, forwards = default, ups = default;
            for (int i = 0; i < 4; i++)
            {
                LightweightTransform pose = poses[Math.Clamp(from - 1 + i, 0, poses.Count - 1)];
                (places[i], forwards[i], ups[i]) = (pose.Location, pose.Forwards, pose.Up);
            }
            m_cachedDistances.Clear();
            m_cachedTransforms.Clear();
            Vector3 last = places[1];
            float length = 0;
            for (int i = 0, steps = (int)MathF.Ceiling(1 / step); i <= steps; i++)
            {
                float t = Math.Min(1, i * step);
                Vector3 place = Spline.CalculatePoint(ref places, t);
                length += Vector3.Distance(last, place);
                last = place;
                if (i > 0 && i < steps && length - m_cachedDistances[^1] < resolution)
                    continue;
                m_cachedDistances.Add(length);
                m_cachedTransforms.Add(new(place, Maths.LookRotation(Spline.CalculatePoint(ref forwards, t), Spline.CalculatePoint(ref ups, t))));
            }
        }
    }
}
