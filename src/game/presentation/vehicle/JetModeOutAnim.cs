namespace Farlane.Game;

/// <summary>Marks the state in which the vehicle lands, and tells when its jets are folded away.</summary>
public sealed class JetModeOutAnim : StateBehaviour
{
    [Authored] float m_normalizedTime = .5f;

    bool isCanGenEvent;

    protected override void OnEnter(Animator animator) => isCanGenEvent = true;

    protected override void OnStep(Animator animator)
    {
        if (!isCanGenEvent || animator.Share <= m_normalizedTime)
            return;
        isCanGenEvent = false;
        EventDispatch.GenerateEvent("OnJetmodeOut");
    }
}
