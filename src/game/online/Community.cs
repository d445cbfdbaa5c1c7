namespace Farlane.Game;

/// <summary>Stands in: the games service and the cloud save.</summary>
public static class Community
{
    public static string SocialId => "";

    public static IEnumerator SocialAuthenticate(int reason)
    {
        yield break;
    }

    public static void ReSyncData()
    {
    }

    public static void OnMainmenuShow()
    {
    }
}
