using System.Text;
using Farlane.Engine;

namespace Farlane;

/// <summary>For messages that may get lost: a desktop writes those of its programs to a disk that may be full, or takes none.</summary>
public sealed class LenientWriter(TextWriter writer) : TextWriter
{
    public override Encoding Encoding => writer.Encoding;

    public override void Write(char value) => Write(value.ToString());

    public override void Write(string? value)
    {
        try
        {
            writer.Write(value);
        }
        catch (Exception lost) when (lost.IsFileFault())
        {
        }
    }
}
