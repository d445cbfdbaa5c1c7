namespace Farlane.Game;

/// <summary>A child of the animator's object is on for as long as the state lasts.</summary>
public sealed class ShowChildInAnim : StateBehaviour
{
    [Authored] string m_child = "";

    protected override void OnEnter(Animator animator) => animator.Object.Find(m_child)?.Active = true;

    protected override void OnExit(Animator animator) => animator.Object.Find(m_child)?.Active = false;
}
