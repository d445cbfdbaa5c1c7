namespace Farlane.Characters;

/// <summary>The joints that every figure has, parents first.</summary>
public enum Bone
{
    Root, Pelvis, Spine, Chest, Head,
    Top1, Top2, EarL1, EarL2, EarR1, EarR2,
    ArmL, ForearmL, HandL, ThumbL, ArmR, ForearmR, HandR, ThumbR,
    ThighL, CalfL, FootL, ThighR, CalfR, FootR,
    Tail1, Tail2, Tail3, Scarf1, Scarf2, Scarf3, Scarf4, Bag, Lids, Smile, Cry, Laugh,
}
