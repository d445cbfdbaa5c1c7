namespace Farlane.Game;

/// <summary>Stands in: the recording of runs, which this machine cannot do.</summary>
public static class VideoRecorder
{
    public static bool Supported => false;
    public static bool Enabled { get; set; }
    public static bool Useable => Supported && Enabled;
}
