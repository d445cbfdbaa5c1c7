/*
 * Boils the inputs of a job down to one hash, which Workshop compares with that of the last run.
 * Of and OfFileOrFolder call each other down through the folders, so a change deep inside alters
 * the hash of each folder above it.
 */
using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Farlane.Builder;

/// <summary>Tells inputs apart by names and contents, never by times: a checkout that changes nothing remakes nothing.</summary>
sealed class Fingerprints(string project)
{
    /// <summary>
    /// Kept as long as this object lives: an input is not read again after its first hash.
    /// </summary>
    readonly ConcurrentDictionary<string, string> m_known = [];

    public string Of(IEnumerable<string> inputs)
    {
        IEnumerable<string> lines = inputs.Select(input => $"{input} {m_known.GetOrAdd(input, OfFileOrFolder)}");
        return Hash(Encoding.UTF8.GetBytes(string.Join('\n', lines)));
    }

    string OfFileOrFolder(string input)
    {
        string path = Path.Combine(project, input);
        if (File.Exists(path))
            return Hash(File.ReadAllBytes(path));
        if (!Directory.Exists(path))
            throw new RecipeError(input, 0, "there is no such file or folder");
        // Sorted, because the file system promises no order and the hash depends on it.
        return Of(Directory.GetFileSystemEntries(path)
            .Where(entry => !FolderFiles.IsStray(entry))
            .Select(entry => $"{input}/{Path.GetFileName(entry)}")
            .Order(StringComparer.Ordinal));
    }

    static string Hash(byte[] bytes) => Convert.ToHexString(SHA256.HashData(bytes));
}
