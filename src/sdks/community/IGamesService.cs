namespace Farlane.Sdks;

/// <summary>The platform's games service: who is playing, and their achievements.</summary>
public interface IGamesService
{
    /// <summary>Null until a sign-in has succeeded.</summary>
    GamesUser? LocalUser { get; }

    /// <summary>Unlike other requests, this one may never be answered.</summary>
    void Authenticate(Action<bool> done);

    void LoadAchievements(Action<GamesAchievement[]> done);

    void ReportProgress(GamesAchievement achievement, Action<bool> done);

    void ShowAchievements();

    void LoadUsers(string[] ids, Action<GamesUser[]> done);
}
