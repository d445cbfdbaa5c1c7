namespace Farlane.Tests;

public class LenientWriterTest
{
    [Fact]
    public void A_line_is_written_whole_or_lost_without_a_word()
    {
        var log = new StringWriter();
        new LenientWriter(log).WriteLine("No sound");
        new LenientWriter(new FullDisk()).WriteLine("No sound");
        Assert.Equal($"No sound{Environment.NewLine}", log.ToString());
    }

    sealed class FullDisk : StringWriter
    {
        public override void Write(string? value) => throw new IOException("No space left on device");
    }
}
