using System.Numerics;

namespace Farlane.Characters;

/// <summary>Shares the points of a solid out among the bones that carry it.</summary>
sealed class Binding
{
    /// <summary>A corner of a mesh has room for so many.</summary>
    const int MostBones = 4;

    readonly Skeleton m_skeleton;
    readonly Bone[] m_bones;
    readonly float m_hold;
    readonly bool m_isChain;

    public Binding(Solid solid, Skeleton skeleton)
    {
        m_skeleton = skeleton;
        m_bones = solid.Bones;
        m_hold = solid.Hold;
        m_isChain = Enumerable.Range(1, m_bones.Length - 1).All(i => Skeleton.ParentOf(m_bones[i]) == m_bones[i - 1]);
    }

    public ((byte, byte, byte, byte) Joints, Vector4 Weights) Share(Vector3 p)
    {
        Span<(float Weight, Bone Bone)> parts = stackalloc (float, Bone)[m_bones.Length + 1];
        if (m_isChain)
            AlongChain(p, parts);
        else
            for (int i = 0; i < m_bones.Length; i++)
                parts[i] = (MathF.Exp(-m_skeleton.Distance(m_bones[i], p) / .03f), m_bones[i]);

        float sum = 0;
        foreach (var (weight, _) in parts)
            sum += weight;
        parts[^1] = (sum * m_hold / (1 - m_hold), Skeleton.ParentOf(m_bones[0]));
        parts.Sort((a, b) => b.Weight.CompareTo(a.Weight));

        Span<float> most = stackalloc float[MostBones];
        Span<byte> joint = stackalloc byte[MostBones];
        sum = 0;
        for (int i = 0; i < Math.Min(MostBones, parts.Length) && parts[i].Weight > 0; i++)
        {
            most[i] = parts[i].Weight;
            joint[i] = (byte)parts[i].Bone;
            sum += most[i];
        }
        return ((joint[0], joint[1], joint[2], joint[3]), new Vector4(most) / sum);
    }

    /// <summary>
    /// Shares by the way along the limb only, not by the distance from it: a sleeve then bends exactly like the arm inside.
    /// </summary>
    void AlongChain(Vector3 p, Span<(float Weight, Bone Bone)> parts)
    {
        float rest = 1;
        for (int i = m_bones.Length - 1; i > 0; i--)
        {
            Vector3 joint = m_skeleton[m_bones[i]];
            Vector3 before = m_skeleton.Tip(m_bones[i - 1]) - m_skeleton[m_bones[i - 1]], after = m_skeleton.Tip(m_bones[i]) - joint;
            float soft = Math.Clamp(MathF.Min(before.Length(), after.Length()) * .5f, .02f, .07f);
            var across = Vector3.Normalize(Vector3.Normalize(before) + Vector3.Normalize(after));
            float t = Math.Clamp(Vector3.Dot(p - joint, across) / soft * .5f + .5f, 0, 1);
            t = t * t * (3 - 2 * t);
            parts[i] = (rest * t, m_bones[i]);
            rest *= 1 - t;
        }
        parts[0] = (rest, m_bones[0]);
    }
}
