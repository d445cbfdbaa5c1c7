namespace Farlane.Game;

/// <summary>The pattern of one stroke, in drawing order.</summary>
public sealed class SegmentList : List<Segment>;
