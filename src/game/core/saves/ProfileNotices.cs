namespace Farlane.Game;

/// <summary>Tells the player when progress could not be read or cannot be written, each once in a session.</summary>
public sealed class ProfileNotices : Component
{
    bool m_hasToldOfReading, m_hasToldOfWriting;

    protected override void Step()
    {
        if (!GameState.IsSettled)
            return;
        if (PropertyStore.HasFailedToRead && !m_hasToldOfReading)
        {
            m_hasToldOfReading = true;
            DialogQueue.Add(() => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.SaveReadFailed));
        }
        if (ProfileWrites.HasFailed && !m_hasToldOfWriting)
        {
            m_hasToldOfWriting = true;
            DialogQueue.Add(() => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.SaveWriteFailed));
        }
    }
}
