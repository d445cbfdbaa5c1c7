namespace Farlane.Game;

/// <summary>
/// Takes the vehicle off before a gap. All its other contacts are the runner's: its collider hangs on his body, so his tracker
/// hears them by itself.
/// </summary>
public sealed class CarCollisionHandle : Component
{
    /// <summary>From the edge.</summary>
    [Authored] float m_distanceCarRequestFLy = 10;

    /// <summary>The warning of the gap for which a flight is armed.</summary>
    Collider? m_marker;

    static CharacterAnimationControl Hub => CharacterAnimationControl.Instance;

    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Object.Tag != Tags.EndGap || Hub.StateCharacter != STATE_CHARACTER.CAR)
            return;
        m_marker = contact.Other;
        Hub.NotifyOnDetectCarFlyEnter(Hub.StateCharacter);
    }

    // A jump begun in the air would start from the ground: the flight stays armed until he has landed.
    protected override void OnContactStay(Contact contact)
    {
        if (contact.Other != m_marker || Hub.StateCharacter != STATE_CHARACTER.CAR || Kestro.Tracker is not { IsFlying: false } runner)
            return;
        if (Vector3.Distance(contact.Other.Transform.Position, Transform.Position) >= m_distanceCarRequestFLy)
            return;
        m_marker = null;
        runner.RequestJumpMotion();
    }

    protected override void OnContactEnd(Contact contact)
    {
        if (contact.Other != m_marker)
            return;
        m_marker = null;
        Hub.CancelRequestCarFly();
    }
}
