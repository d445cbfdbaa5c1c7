using System.Numerics;

namespace Farlane.Characters;

/// <summary>Shares a skirt out among joints: the waist stays with its bone, the hem follows the two nearest folds and, in front, the thigh.</summary>
/// <param name="joints">The rider's joints behind the skeleton's bones. The folds are among them.</param>
public sealed class Gown(Piece cloth, Piece[] joints)
{
    const float ThighShare = .45f;

    /// <summary>So far from the middle the cloth has gone over to one side, or to the front.</summary>
    const float Seam = .08f;

    readonly Piece[] m_folds = [.. joints.Where(joint => joint.IsFold && joint.Bone == cloth.Bone)];

    public Model Drape(Model model)
    {
        for (int i = 0; i < model.Positions.Length; i++)
            (model.Joints[i], model.Weights[i]) = Share(model.Positions[i]);
        return model;
    }

    static float Ramp(float value) => Math.Clamp(value, 0, 1);

    ((byte, byte, byte, byte), Vector4) Share(Vector3 point)
    {
        Piece[] nearest = [.. m_folds.OrderBy(fold => Vector3.Distance(fold.Pivot, point))];
        float loose = Ramp((nearest[0].Pivot.Y - point.Y) / nearest[0].Hangs);
        float thigh = Math.Min(loose, ThighShare) * Ramp(Math.Abs(point.X) / Seam) * Ramp(point.Z / Seam);

        // Measured against the third, so that a fold's share is nothing where the next one takes its place.
        float Lead(Piece fold) => Vector3.Distance(nearest[2].Pivot, point) - Vector3.Distance(fold.Pivot, point) + 1e-6f;
        float first = Lead(nearest[0]) / (Lead(nearest[0]) + Lead(nearest[1]));
        float folds = loose - thigh;
        Bone leg = point.X < 0 ? Bone.ThighL : Bone.ThighR;
        return (((byte)cloth.Bone!, (byte)leg, JointOf(nearest[0]), JointOf(nearest[1])), new(1 - loose, thigh, folds * first, folds * (1 - first)));
    }

    byte JointOf(Piece fold) => (byte)(Skeleton.Count + Array.IndexOf(joints, fold));
}
