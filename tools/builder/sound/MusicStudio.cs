using Farlane.Synth;

namespace Farlane.Builder;

/// <summary>Plays the scores into WAV files and tells what an ear would mind. Run by hand: the game ships its music ready.</summary>
static class MusicStudio
{
    const string Scores = "content/recipes/sound/music";

    public static bool Play(string folder, TextWriter report)
    {
        try
        {
            var instruments = new Instruments(SoundJobs.Instruments);
            Directory.CreateDirectory(folder);
            foreach (string file in FolderFiles.In(Scores, "*.txt").Order(StringComparer.Ordinal))
                Play(new Score(file, instruments), folder, report);
            return true;
        }
        catch (RecipeError mistake)
        {
            report.WriteLine($"{mistake.Place}: {mistake.Message}");
            return false;
        }
    }

    static void Play(Score score, string folder, TextWriter report)
    {
        Clip[] clips = [.. new Band(score).Play()];
        report.WriteLine($"{score.Name}: rings a semitone above/below a note of the harmony: {ScoreCheck.RingsAgainstChords(score)}");
        foreach (string remark in ScoreCheck.Problems(score).Concat(ClipCheck.Report(clips)).Distinct())
            report.WriteLine($"  {remark}");
        foreach (Clip clip in clips)
        {
            using var file = new BinaryWriter(File.Create(Path.Combine(folder, $"{clip.Name}.wav")));
            clip.WriteWav(file);
        }
    }
}
