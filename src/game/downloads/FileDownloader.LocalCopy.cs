using System.Text;

namespace Farlane.Game;

// A copy is its text, a marker and a check value, all in hexadecimal, under a name made of a checksum.
public sealed partial class FileDownloader
{
    const string FileIDString = "FileIdentifier:";

    /// <summary>Mixed into names and check values. Another word would lose every player's copies.</summary>
    const string FileFlavour = "SPRINTS";

    public static string GetFilePath(string fileName) => $"user/{CRC32.Generate(fileName + FileFlavour, CRC32.Case.AsIs)}";

    public static string GetFilePath(Files file) => GetFilePath(file.ToString());

    public static string ConvertStringToHex(string text) => Convert.ToHexString(Encoding.UTF8.GetBytes(text));

    /// <summary>A <see cref="FormatException"/> for anything but pairs of hexadecimal digits.</summary>
    public static string ConvertHexToString(string hexText) => Encoding.UTF8.GetString(Convert.FromHexString(hexText));

    /// <summary>For a caller who wants to look at the text before it is kept.</summary>
    public void SaveLocalCopy()
    {
        if (Error is null && Text is not null)
            SaveLocalCopy(FileName);
    }

    public void SaveLocalCopy(string filename)
    {
        string path = GetFilePath(filename);
        string content = ConvertStringToHex(Text + FileIDString + CheckValue(Text, filename));
        ProfileWrites.Try(() => Loop.Doors.Files.WriteSoon(Write));

        void Write(IFiles files)
        {
            // Most downloads bring what the last one brought.
            if (!files.Exists(path) || files.ReadText(path) != content)
                files.WriteText(path, content);
        }
    }

    /// <summary>A copy that cannot be used sets <see cref="Error"/> and leaves the text as it was.</summary>
    public void LoadLocalCopy(string fileName)
    {
        string path = GetFilePath(fileName);
        try
        {
            if (!MPFile.Exists(path))
                Error = $"Couldn't find file on local device: {path}";
            else if (ConvertHexToString(MPFile.ReadAllText(path)).Split(FileIDString) is not [var text, var checkValue])
                Error = "Couldn't find CRC of local file.";
            else if (checkValue != CheckValue(text, fileName))
                Error = "Wrong CRC of local file.";
            else
                (Text, Error) = (text, null);
        }
        catch (Exception fault) when (fault is FormatException || fault.IsFileFault())
        {
            Error = $"Couldn't read local file: {path}";
        }
    }

    static string CheckValue(string? text, string fileName) => $"{CRC32.Generate(text + FileFlavour + fileName, CRC32.Case.AsIs)}";
}
