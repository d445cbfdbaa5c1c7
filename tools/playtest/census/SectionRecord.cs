using static Farlane.Game.TrackEntity;

namespace Farlane.Playtest;

/// <summary>What one section held when it was built.</summary>
readonly record struct SectionRecord(int Zone, float Difficulty, int Rings, int Capsules, bool HasSetPiece, bool HasDashPad)
{
    public static SectionRecord Of(Track track) => new(
        track.TrackZoneIndex,
        Game.Difficulty.GetDifficultyAt(track.Segments[0].TrackPosition),
        Count(track, Kind.Ring),
        Count(track, TemplateCell.Powerups),
        track.Segments.Any(segment => TrackDatabase.IsSetPiece(segment.Template.PieceType)),
        Count(track, Kind.DashPad) > 0);

    static int Count(Track track, Kind kinds) => track.Info.All.Count(entry => (entry.Entity.InstanceKind & kinds) != 0);
}
