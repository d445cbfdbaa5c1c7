namespace Farlane.Game;

/// <summary>Marks the state in which the vehicle flies.</summary>
public sealed class JetModeInAnim : StateBehaviour
{
    protected override void OnEnter(Animator animator) => EventDispatch.GenerateEvent("OnCarFlying");
}
