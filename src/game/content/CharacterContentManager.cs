namespace Farlane.Game;

/// <summary>Stands in: what is known about each character's content.</summary>
public sealed class CharacterContentManager : MonoSingleton<CharacterContentManager>
{
    public static bool IsBird(Characters.Type id) => id is Characters.Type.Hoskel or Characters.Type.Pimber or Characters.Type.Drossel;

    public static string GetContentSet(Characters.Type character) => ContentRequirements.DefaultContentSetID;

    public static bool GetIsDownloadRequired(Characters.Type character) => false;
}
