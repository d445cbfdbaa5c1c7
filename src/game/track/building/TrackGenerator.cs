namespace Farlane.Game;

/// <summary>Builds the road, one section at a time.</summary>
public sealed partial class TrackGenerator : Track
{
    public record struct MidGameNewTrackRequest(float EmptyAirPrefix, SpringTV.Type SpringType, int Destination, SpringTV.CreateFlags CreateFlags);

    public static TrackGenerator Instance { get; private set; } = null!;

    public bool IsGenerated { get; private set; }
    public TrackDatabase? BuiltForDatabase { get; private set; }
    public int BuiltForZone { get; private set; }
    public bool BuildAtOnce { get; set; }

    public IEnumerator ResetAndGenerate()
    {
        yield return null;
        Clear();
        (BuiltForDatabase, BuiltForZone) = (Database, GenerationParams.FirstZoneIndex);
        EventDispatch.GenerateEvent("ResetTrackState");
        for (int i = 0; i < 14; i++)
            Append(Database.GetPiece(TrackDatabase.PieceType.Straight, BuiltForZone), 80);
        IsGenerated = true;
        EventDispatch.GenerateEvent("OnTrackGenerationComplete");
    }

    protected override void Wake()
    {
        base.Wake();
        Instance = this;
    }
}
