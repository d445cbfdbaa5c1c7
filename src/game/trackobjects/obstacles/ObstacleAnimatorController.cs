namespace Farlane.Game;

/// <summary>Sets off an animation when the runner touches its object.</summary>
public sealed class ObstacleAnimatorController : Component
{
    [Authored] Animator m_animator = null!;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.IsOverlap && contact.Other.Object.Layer == GameLayers.Runner)
            m_animator.Trigger("Triggered");
    }
}
