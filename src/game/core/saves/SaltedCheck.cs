namespace Farlane.Game;

/// <summary>The check value that ends or begins each file of the save.</summary>
static class SaltedCheck
{
    public static uint Of(string text, string salt) => CRC32.Generate(text + salt, CRC32.Case.AsIs);

    /// <summary>Tries every salt there is. The one that fits is used from then on.</summary>
    public static bool Fits(string text, string check)
    {
        if (Array.Find(Secrets.All(Secrets.SaveSalt), salt => check == $"{Of(text, salt)}") is not { } fitting)
            return false;
        Secrets.Prefer(Secrets.SaveSalt, fitting);
        return true;
    }
}
