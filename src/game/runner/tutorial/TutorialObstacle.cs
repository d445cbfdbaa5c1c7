namespace Farlane.Game;

/// <summary>The hazards of one row of the tutorial's track, and the move that gets past them.</summary>
/// <param name="associated">Where a retry begins: for an enemy over a gap, the gap's edge.</param>
public sealed class TutorialObstacle(TrackEntity first, float distance, string templateName, TutorialObstacle? associated)
{
    public enum Move
    {
        None,
        Strafe,
        Jump,
        Roll,
        Dash,
        GapJump,
        Strike,
    }

    public List<TrackEntity> Entities { get; } = [first];
    public float Distance { get; } = distance;
    public TutorialObstacle? Associated { get; } = associated;
    public Move Lesson { get; } = LessonOf(templateName, first.InstanceKind);
    public bool Passed { get; set; }

    public bool Blocks(Track.Lane lane)
    {
        foreach (TrackEntity entity in Entities)
            if (entity.Lane == lane)
                return true;
        return false;
    }

    static Move LessonOf(string templateName, TrackEntity.Kind kind) => templateName.ToLowerInvariant() switch
    {
        var name when name.Contains("tutorialstrafebegin") => Move.Strafe,
        var name when name.Contains("tutorialjumpbegin") => Move.Jump,
        var name when name.Contains("tutorialrollbegin") || name.Contains("tutorialattackbegin") => Move.Roll,
        var name when name.Contains("tutorialdashautotrigger") => Move.Dash,
        var name when name.Contains("tutorialskorrin") => kind == TrackEntity.Kind.GapStart ? Move.GapJump : Move.Strike,
        _ => Move.None,
    };
}
