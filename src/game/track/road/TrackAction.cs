namespace Farlane.Game;

/// <summary>What the runner rides on the set piece that carries this.</summary>
public sealed class TrackAction : Component
{
    public enum Action
    {
        windsurfing,
        hangGlider,
        GliderPieces,
    }

    public Action TrackActionCurrent { get; set; }
}
