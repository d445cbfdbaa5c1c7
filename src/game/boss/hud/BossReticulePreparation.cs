namespace Farlane.Game;

/// <summary>Puts what the clip player beside it moves into the first pose, each time it is shown.</summary>
public sealed class BossReticulePreparation : Component
{
    public static void ResetAnimation(ClipPlayer anim)
    {
        anim.Play(anim.States[0].Name);
        anim.Sample();
    }

    protected override void OnEnabled() => ResetAnimation(Need<ClipPlayer>());
}
