namespace Farlane.Synth;

/// <summary>A finished piece of sound. Music has two channels, and so has an effect in a room.</summary>
public sealed record Clip(string Name, string Group, float[][] Channels)
{
    public const int Rate = 44100;

    public int Length => Channels[0].Length;
    public float Seconds => Length / (float)Rate;
    public bool Loops { get; init; }

    /// <summary>Writes 16-bit PCM with half a step of noise, so that quiet tails fade instead of crackling.</summary>
    public void WriteWav(BinaryWriter writer)
    {
        int frame = 2 * Channels.Length;
        writer.Write("RIFF"u8);
        writer.Write(36 + Length * frame);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)Channels.Length);
        writer.Write(Rate);
        writer.Write(Rate * frame);
        writer.Write((short)frame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(Length * frame);
        for (int i = 0; i < Length; i++)
        {
            foreach (float[] channel in Channels)
            {
                float noise = channel[i] == 0 ? 0 : Dice.Roll(1, i) * 0.5f;
                writer.Write((short)Math.Clamp(MathF.Round(channel[i] * 32767 + noise), -32768, 32767));
            }
        }
    }
}
