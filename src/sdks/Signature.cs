using System.Security.Cryptography;
using System.Text;

namespace Farlane.Sdks;

/// <summary>How game and servers sign what they send: HMAC-SHA256 over UTF-8, key and signature in Base64.</summary>
public static class Signature
{
    public static string Of(string key, string text)
        => Convert.ToBase64String(HMACSHA256.HashData(Convert.FromBase64String(key), Encoding.UTF8.GetBytes(text)));

    /// <summary>Signs the values of the named fields, in the order named. A field that the form lacks adds nothing.</summary>
    public static string OfForm(string key, IReadOnlyDictionary<string, string> form, IEnumerable<string> signedFields)
        => Of(key, string.Concat(signedFields.Select(form.GetValueOrDefault)));

    public static bool Match(string expected, string? given)
        => given is not null && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(given));
}
