namespace Farlane.Game;

/// <summary>Stands in: which characters are owned and which one is loaded. Every load is over at once.</summary>
public sealed class CharacterState : MonoSingleton<CharacterState>, IContentDownloader
{
    public Characters.Type ActiveCharacter { get; private set; } = Characters.Type.NoCharacter;
    public bool IsDone => true;
    public bool IsDownloadRequired => false;
    public float DownloadProgress => 1;
    public string? Error => null;

    public static bool CharacterUnlocked(Characters.Type character) => character == Characters.Type.Kestro;

    public void LoadCharacter(Characters.Type characterId)
    {
        if (ActiveCharacter == characterId)
            return;
        ActiveCharacter = characterId;
        EventDispatch.GenerateEvent("CharacterLoaded");
    }

    public void BackgroundLoadCurrentCharacter()
    {
    }

    protected override void Start() => LoadEvent.RegisterInterest(this, LoadEvent.Dependency.StoreContent);
}
