namespace Farlane.Game;

// Which courier is loaded for play. Only the latest request can make one active.
public sealed partial class CharacterState : IContentDownloader
{
    readonly Dictionary<Characters.Type, DownloadStateEntry> m_downloadingCharacters = [];

    Characters.Type m_currentCharacter = Characters.Type.NoCharacter;

    /// <summary>Nobody until the first load is over.</summary>
    public Characters.Type ActiveCharacter { get; set; } = Characters.Type.NoCharacter;

    public bool IsDone => CurrentRequest?.m_isDone ?? true;
    public bool IsDownloadRequired => CurrentRequest?.m_isDownloadRequired ?? false;
    public float DownloadProgress => CurrentRequest?.m_downloadProgress ?? 1;
    public string? Error => CurrentRequest?.m_error;

    DownloadStateEntry? CurrentRequest => m_downloadingCharacters.GetValueOrDefault(m_currentCharacter);

    /// <summary>When it fails, <see cref="Error"/> says why and Kestro stands in.</summary>
    public void LoadCharacter(Characters.Type characterId)
    {
        m_downloadingCharacters.TryAdd(characterId, new DownloadStateEntry());
        DownloadStateEntry request = m_downloadingCharacters[characterId];
        request.m_error = null;
        request.m_downloadProgress = 0;
        request.m_isDownloadRequired = CharacterContentManager.GetIsDownloadRequired(characterId);
        request.m_isDone = characterId == ActiveCharacter && CharacterContentManager.GetIsInMemory(characterId);
        SetCurrentCharacter(characterId);
        if (!request.m_isDone)
            StartRoutine(Load(characterId, request));
    }

    public void SetCurrentCharacter(Characters.Type ID)
    {
        m_currentCharacter = ID;
        CharacterContentManager.Instance.SetWaitingCharacter(ID);
    }

    /// <summary>The load under way goes on, but its courier will not become active.</summary>
    public void BackgroundLoadCurrentCharacter() => SetCurrentCharacter(Characters.Type.NoCharacter);

    IEnumerator Load(Characters.Type character, DownloadStateEntry request)
    {
        CharacterContentManager content = CharacterContentManager.Instance;
        yield return content.LoadCharacter(character, error => request.m_error = error, request.TakeProgress, instantiateOnLoad: true);
        if (m_currentCharacter == character && request.m_error is not null)
            yield return content.LoadCharacter(Characters.Type.Kestro, null, null, instantiateOnLoad: true);
        if (m_currentCharacter == character)
        {
            ActiveCharacter = request.m_error is null ? character : Characters.Type.Kestro;
            EventDispatch.GenerateEvent("CharacterLoaded");

            // The new model's components start before anybody runs with it.
            yield return null;
        }
        request.m_isDone = true;
    }

    sealed class DownloadStateEntry
    {
        public bool m_isDone;
        public bool m_isDownloadRequired;
        public float m_downloadProgress;
        public string? m_error;

        /// <summary>A file that seemed ready may turn out to be outdated.</summary>
        public void TakeProgress(float share)
        {
            m_isDownloadRequired = true;
            m_downloadProgress = share;
        }
    }
}
