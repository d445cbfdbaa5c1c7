using System.Numerics;
using static Farlane.Characters.Clay;

namespace Farlane.Characters;

/// <summary>Where everything sits on a body of a certain build. Left is -x, forward is +z, the soles stand at height 0.</summary>
public sealed class Anatomy(Build build)
{
    public Build Build => build;

    public float HeadRadius => build.Head;

    public Vector3 HeadCentre => V(0, Neck + HeadRadius * .86f, .015f);

    float Neck => Height(1) + build.Neck;

    /// <summary>A point in head measure: 1 is the head's radius.</summary>
    public Vector3 InHead(float x, float y, float z) => HeadCentre + V(x, y, z) * HeadRadius;

    /// <summary>A height by its share of the torso, from the hips (0) to the neck (1).</summary>
    public float Height(float share) => Skeleton.HipHeight + build.Torso * share;

    public Vector3 Shoulder(float side) => V(side * (build.Chest * .86f + build.Arm * .6f), Height(.84f), 0);

    /// <summary>At rest the arms are spread down and outwards.</summary>
    public static Vector3 ArmWay(float side) => Vector3.Normalize(V(side, -1, 0));

    public Vector3 Elbow(float side) => Shoulder(side) + ArmWay(side) * .15f * build.Reach;

    public Vector3 Wrist(float side) => Elbow(side) + ArmWay(side) * .135f * build.Reach;

    public Vector3 Hip(float side) => V(side * build.Stance, Skeleton.HipHeight - .02f, 0);

    public Vector3 Knee(float side) => Hip(side) with { Y = Skeleton.Ankle + Skeleton.Calf };

    public Vector3 Heel(float side) => Hip(side) with { Y = Skeleton.Ankle };

    /// <summary>What a recipe asks for lays the bones of ears, crest, tail, scarf and bag anew.</summary>
    public Skeleton PlaceBones()
    {
        var bones = new Skeleton();
        bones.Set(Bone.Root, Vector3.Zero, V(0, .1f, 0));
        bones.SetChain([V(0, Skeleton.HipHeight, 0), V(0, Height(.25f), 0), V(0, Height(.55f), 0), V(0, Neck, 0), V(0, Neck + HeadRadius * 1.6f, 0)],
            Bone.Pelvis, Bone.Spine, Bone.Chest, Bone.Head);
        foreach (float side in Sides)
        {
            PlaceArm(bones, side);
            PlaceLeg(bones, side);
            bones.SetChain([InHead(side * .4f, .72f, -.05f), InHead(side * .65f, 1.3f, -.2f), InHead(side * .85f, 1.9f, -.45f)],
                Of(side, Bone.EarL1, Bone.EarR1), Of(side, Bone.EarL2, Bone.EarR2));
        }
        bones.SetChain([InHead(0, .9f, 0), InHead(0, 1.3f, -.05f), InHead(0, 1.7f, -.15f)], Bone.Top1, Bone.Top2);
        var nape = V(0, Neck - .01f, -build.Chest * .8f);
        bones.SetChain([nape, nape + V(0, -.13f, -.05f), nape + V(0, -.26f, -.08f), nape + V(0, -.39f, -.1f), nape + V(0, -.5f, -.11f)],
            Bone.Scarf1, Bone.Scarf2, Bone.Scarf3, Bone.Scarf4);
        var rump = V(0, Height(.08f), -build.Hips * .8f);
        bones.SetChain([rump, rump + V(0, .02f, -.12f), rump + V(0, .08f, -.22f), rump + V(0, .17f, -.28f)], Bone.Tail1, Bone.Tail2, Bone.Tail3);
        foreach (Bone look in (Bone[])[Bone.Lids, Bone.Smile, Bone.Cry, Bone.Laugh])
            bones.Set(look, HeadCentre, HeadCentre);
        bones.Set(Bone.Bag, V(build.Hips, Height(.3f), 0), V(build.Hips, Height(0), 0));
        return bones;
    }

    void PlaceArm(Skeleton bones, float side)
    {
        var palm = Wrist(side) + ArmWay(side) * .06f * build.Hand;
        bones.SetChain([Shoulder(side), Elbow(side), Wrist(side), palm],
            Of(side, Bone.ArmL, Bone.ArmR), Of(side, Bone.ForearmL, Bone.ForearmR), Of(side, Bone.HandL, Bone.HandR));
        bones.Set(Of(side, Bone.ThumbL, Bone.ThumbR), Wrist(side) + V(0, 0, .03f * build.Hand), palm + V(0, 0, .06f * build.Hand));
    }

    void PlaceLeg(Skeleton bones, float side)
    {
        var hip = Hip(side) with { Y = Skeleton.Ankle + Skeleton.Calf + Skeleton.Thigh };
        bones.SetChain([hip, Knee(side), Heel(side), Heel(side) + V(0, -.05f, .12f)],
            Of(side, Bone.ThighL, Bone.ThighR), Of(side, Bone.CalfL, Bone.CalfR), Of(side, Bone.FootL, Bone.FootR));
    }
}
