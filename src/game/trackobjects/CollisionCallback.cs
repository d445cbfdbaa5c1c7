namespace Farlane.Game;

/// <summary>Hands the solid hits of its object to somebody else.</summary>
public sealed class CollisionCallback : Component
{
    CollisionResult? m_collisionEnterResult;

    public delegate void CollisionResult(Contact contact);

    public CollisionResult? CollisionEnter
    {
        set => m_collisionEnterResult = value;
    }

    protected override void OnContactBegin(Contact contact)
    {
        if (!contact.IsOverlap)
            m_collisionEnterResult?.Invoke(contact);
    }
}
