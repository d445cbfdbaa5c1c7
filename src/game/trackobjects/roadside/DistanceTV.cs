/*
 * Dresses a roadside sign for its zone, writes a distance on it and keeps its board bobbing. Place
 * picks the board and a starting point in the bob, Step then moves the board along the curve, and
 * SetDistanceValue can change the text independently of both.
 */
namespace Farlane.Game;

/// <summary>A sign that bobs beside the road and shows how far the run has come.</summary>
public sealed class DistanceTV : SpawnableObject
{
    const float BobSpeed = 1.5f;

    [Authored] float m_defaultCharacterSize = 0.6f;
    [Authored("fourDigitsCharacterSize")] float m_4DigitsCharacterSize = 0.53f;
    [Authored("fiveDigitsCharacterSize")] float m_5DigitsCharacterSize = 0.45f;
    [Authored("sixDigitsCharacterSize")] float m_6DigitsCharacterSize = 0.4f;
    [Authored] float m_moreThan6DigitsCharacterSize = 0.3f;
    [Authored] Curve m_verticalBob = Curve.Flat(0);
    [Authored] TextMesh m_distanceText = null!;
    [Authored] MeshRenderer m_board = null!;

    // By the index of the zone.
    [Authored] List<Mesh> m_boardOfZone = [];

    float m_bobTime;

    public override void Place(OnEvent onDestroy, Track onTrack, Spline onSpline)
    {
        base.Place(onDestroy, onTrack, onSpline);
        Transform.Position += Transform.Forward * Track.LaneWidth;
        // A zone without a mesh in the list keeps the one that the board already has.
        m_board.Mesh = m_boardOfZone.ElementAtOrDefault(onTrack.TrackZoneIndex) ?? m_board.Mesh;
        // A random start keeps neighbouring signs from bobbing in step.
        m_bobTime = Chance.Share * m_verticalBob.Length;
    }

    public void SetDistanceValue(int distance)
    {
        string digits = distance.ToString();
        m_distanceText.Content = digits + " M";
        // Counts the digits without the unit: 12345 has five and gets 0.45 by default.
        m_distanceText.Height = digits.Length switch
        {
            4 => m_4DigitsCharacterSize,
            5 => m_5DigitsCharacterSize,
            6 => m_6DigitsCharacterSize,
            > 6 => m_moreThan6DigitsCharacterSize,
            _ => m_defaultCharacterSize,
        };
    }

    protected override void Step()
    {
        m_bobTime += Time.Delta * BobSpeed;
        // Subtracting keeps the surplus, so the bob does not jump: with a length of 3, a time of
        // 6.1 becomes 0.1.
        if (m_bobTime > 2 * m_verticalBob.Length)
            m_bobTime -= 2 * m_verticalBob.Length;
        // Replaces the whole local position, so x and z are held at 0.
        m_board.Transform.LocalPosition = Vector3.UnitY * m_verticalBob.At(m_bobTime);
    }
}
