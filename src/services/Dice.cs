using System.Security.Cryptography;

namespace Farlane.Services;

/// <summary>The servers' chance, for any thread: cryptographic, unless a script wants the same ids and tokens every time.</summary>
public sealed class Dice(Random? scripted)
{
    public byte[] Bytes(int count)
    {
        if (scripted is null)
            return RandomNumberGenerator.GetBytes(count);
        var bytes = new byte[count];
        lock (scripted)
            scripted.NextBytes(bytes);
        return bytes;
    }

    /// <summary>Even only for alphabets whose length is a power of two.</summary>
    public string Text(string alphabet, int length) => string.Concat(Bytes(length).Select(value => alphabet[value % alphabet.Length]));
}
