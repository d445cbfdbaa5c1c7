namespace Farlane.Sdks;

/// <summary>The network whose wall of offers pays the player for trying them.</summary>
public interface IOfferWall
{
    /// <summary>It has offers that this player has not tried.</summary>
    bool IsReady { get; }

    /// <param name="done">Comes in a later frame, whether there are offers or not.</param>
    void Load(Action done);

    /// <param name="rewarded">So many rings, before the wall closes.</param>
    void Show(Action<int> rewarded, Action closed);
}
