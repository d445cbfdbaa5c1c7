namespace Farlane.Game;

/// <summary>The held rings on their way from the runner into the bank.</summary>
public sealed class HudContent_FlyingRings : HudContent_TrajectoryParticles
{
    const float WidestBulge = 1 / 8f;

    /// <summary>Metres from the middle of his face that are kept free.</summary>
    const float HeadRoom = .5f;

    protected override void Wake()
    {
        base.Wake();
        // Before the storage, which empties his hands on the same event.
        EventDispatch.RegisterInterest("OnRingBankRequest", this, EventDispatch.Priority.Highest);
    }

    protected override void CheckItemsToRelease()
    {
    }

    /// <summary>Round his head, on the side that is nearer.</summary>
    protected override float BuildTrajectory(Vector2 origin, Vector2 way)
    {
        float more = Chance.Between(0, WidestBulge);
        if (Camera.Main is not { } camera || Kestro.LookAtTransform is not { } face)
            return more;
        Vector2 head = camera.ToScreen(face.Position).AsVector2(), cheek = camera.ToScreen(face.Position + camera.Transform.Right * HeadRoom).AsVector2();
        float length = way.Length();
        Vector2 ahead = way / length, left = new(-ahead.Y, ahead.X);
        float along = Math.Clamp(Vector2.Dot(head - origin, ahead) / length, .1f, .9f);
        float aside = Vector2.Dot(head - origin, left) / length;
        float side = aside > 0 ? -1 : 1;
        float widthThere = 2 * MathF.Sqrt(along * (1 - along));
        return (aside + side * Vector2.Distance(head, cheek) / length) / widthThere + side * more;
    }

    void Event_OnRingBankRequest() => m_itemsToRelease = Math.Min(m_poolSize, RingStorage.HeldRings);
}
