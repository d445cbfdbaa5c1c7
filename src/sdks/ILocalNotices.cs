namespace Farlane.Sdks;

/// <summary>The device's reminders. A notice takes the place of a waiting one with the same id.</summary>
public interface ILocalNotices
{
    /// <param name="isHandled">The game wants to hear of the notices that were shown.</param>
    void Initialise(bool isHandled, int startId, bool autoIncrement);

    /// <param name="date">Its kind says whether it is UTC or the device's local time.</param>
    void Schedule(int id, DateTime date, string title, string text, string channel);

    void Post(int id, string title, string text);

    void CancelAll();
}
