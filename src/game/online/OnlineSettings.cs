namespace Farlane.Game;

/// <summary>The settings that say which platform the game runs on, and the keys that it shares with its servers.</summary>
public static class OnlineSettings
{
    const int KeyBytes = 32, FewestKeyBytes = 16;

    /// <summary>"platform" is "local" unless it says "none": then there is neither a local server nor an SDK.</summary>
    public static bool UsesLocalPlatform => GameSettings.Text("platform") != "none";

    public static string ClientSecret => Secret("clientSecret");
    public static string ServerSecret => Secret("serverSecret");

    /// <summary>Only the local store signs receipts with it.</summary>
    public static string StoreSecret => Secret("storeSecret");

    static string Secret(string name)
    {
        string secret = GameSettings.Secret(name, KeyBytes);
        if (IsUsable(secret))
            return secret;
        Log.Warning($"{name} of the settings is no usable key and is ignored");
        return Secrets.GetOrMake(name, KeyBytes, IsUsable);
    }

    /// <summary>The keys of documents and tests are public, and so no secrets.</summary>
    static bool IsUsable(string secret)
    {
        var key = new byte[secret.Length];
        return Convert.TryFromBase64String(secret, key, out int length) && length >= FewestKeyBytes && !key.AsSpan().StartsWith("farlane docs"u8);
    }
}
