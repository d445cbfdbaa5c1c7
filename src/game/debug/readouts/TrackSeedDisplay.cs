/*
 * Keeps facts about the track in public fields. A reset of the game state stores the seed and puts
 * placeholders in the names, which UpdateTrackInfo replaces with those of the current segment.
 */
namespace Farlane.Game;

/// <summary>The seed of the track and the piece under the runner, for scripts and debuggers. Its label stays empty.</summary>
public sealed class TrackSeedDisplay : Component
{
    public int m_seed;
    public string m_trackPieceName = "";
    public string m_templateName = "";

    [Authored] Text trackSpeedText = null!;

    public void UpdateTrackInfo()
    {
        // Without a segment the earlier names stay as they were.
        if (TrackSegment.GetSegmentOfSpline(Kestro.Tracker?.CurrentSpline) is not { } segment)
            return;
        string names = string.Join(',', segment.TemplateContainers.Select(container => container.Name));
        m_trackPieceName = $"{segment.Template.PieceType}";
        // Lower case comes first so that any spelling of "template" is removed:
        // "TemplateHill,TemplateGap" becomes "hill,gap".
        m_templateName = names == "" ? "(none)" : names.ToLowerInvariant().Replace("template", "");
    }

    protected override void Start() => EventDispatch.RegisterInterest("ResetGameState", this);

    protected override void Step() => trackSpeedText.Content = "";

    /// <summary>
    /// Start registers for this event by name, so the two names must change together. The seed is
    /// -1 without a generator.
    /// </summary>
    void Event_ResetGameState(GameState.Mode mode)
    {
        m_seed = TrackGenerator.Instance?.m_seed ?? -1;
        m_trackPieceName = "(no track)";
        m_templateName = "(no tmplt)";
    }
}
