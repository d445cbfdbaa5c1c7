namespace Farlane.Game;

/// <summary>Signs the player in to the games service, links that account with the backend, and keeps the cloud save in step.</summary>
public sealed partial class Community : MonoSingleton<Community>
{
    public const string GooglePlayLoginStatusKey = "GooglePlayLoginStatus";

    const float AuthenTimeout = 10, TokenTimeout = 5;

    /// <summary>The rivals on the road. Their names are ids of texts.</summary>
    [Authored] public List<LeaderboardTable.LeaderboardEntry> ListLeaderboardEntries = [];
    [Authored] public Sprite DefaultAvatar = null!;

    SocialState currentState;

    /// <summary>The player has given up waiting, so a late answer is ignored.</summary>
    bool skipAuthenByTimeout;

    public enum SocialState
    {
        None,
        Authenticating,
        Authenticated,
        NonAuthenticated,
    }

    enum GooglePlayLoginStatus
    {
        Failed,
        Success,
    }

    /// <summary>Null on a platform without one.</summary>
    public static IGamesService? GamesService => Loop.Doors.Platform.Sdk<IGamesService>();

    public AchievementsManager Achivements { get; private set; } = null!;
    public LeaderboardsManager Leaderboards { get; } = new();
    public CloudStore CloudStore { get; private set; } = null!;
    public string SocialId { get; private set; } = "SocialId";
    public string SocialName { get; private set; } = "SocialName";

    public bool IsSocialActive() => currentState == SocialState.Authenticated;

    protected override void Start()
    {
        Achivements = new AchievementsManager();
        CloudStore = new CloudStore();
        PlayFabManager.FollowConnection();
        StartRoutine(CatchUp());
    }

    public IEnumerator SocialAuthenticate(float seconds)
    {
        yield return Wait.Seconds(seconds);
        currentCloudSaveState = CloudSaveState.Authenticate;
        BeginSignIn();
        yield return AwaitSignIn();
        Remember(IsSocialActive());
        Achivements.OnSocialAuthenticate(IsSocialActive());

        for (float left = TokenTimeout; left > 0 && API.Instance.MayConnectWithin(left); left -= IndependantTimeDelta.Delta)
            yield return null;
        yield return LinkAccount();
    }

    /// <summary>Asks even after a refusal. The account is linked, and the save synchronised, at the next start.</summary>
    public void ForceSocialAuthenticate() => Authenticate(isSignedIn =>
    {
        Remember(isSignedIn);
        if (!isSignedIn)
            return;
        PlayerStats.OnGooglePlusLogin();
        PlayerStats.CheckPendingGooglePlusReward();
    });

    public void TryAwardAchievement(AchievementsManager.Types achievement, float progress, AchievementTracker.Achievement currentAchievement)
        => Achivements?.TryAwardAchievement(achievement, progress, currentAchievement);

    public void OnMainmenuShow()
    {
        if (currentCloudSaveState == CloudSaveState.WaitShowConflictDialog)
            currentCloudSaveState = CloudSaveState.ShowConflictDialog;
        PlayFabManager.LogInIfNeeded();
        CheckAndInitUpdateDialog();
    }

    public void CheckAndInitUpdateDialog()
    {
        if (API.Instance.ForceUpdate)
            Dialog_AppUpdateForce.Display();
        else if (API.Instance.UpdateLink is not null)
            Dialog_AppUpdate.Display();
    }

    static void Authenticate(Action<bool> done)
    {
        if (GamesService is { } service)
            service.Authenticate(done);
        else
            done(false);
    }

    void BeginSignIn()
    {
        currentState = SocialState.Authenticating;
        skipAuthenByTimeout = false;
        SocialId = $"SocialId-{Machine.Id}";
        SocialName = $"SocialName-{Machine.Id}";
        const int Success = (int)GooglePlayLoginStatus.Success;
        if (Preferences.Number(GooglePlayLoginStatusKey, missing: Success) == Success)
            Authenticate(OnAuthenticated);
        else
            currentState = SocialState.NonAuthenticated;
    }

    void OnAuthenticated(bool success)
    {
        if (!skipAuthenByTimeout)
            currentState = success ? SocialState.Authenticated : SocialState.NonAuthenticated;
    }

    IEnumerator AwaitSignIn()
    {
        double start = Time.RealNow;
        bool hasAsked = false;
        while (currentState == SocialState.Authenticating)
        {
            if (Time.RealNow - start > AuthenTimeout && !Dialog_Message.IsShowing())
            {
                Log.Info($"Time out: {Time.RealNow - start:0.0}");
                hasAsked = true;
                AskWhetherToWait(keepWaiting: () => start = Time.RealNow);
            }
            yield return null;
        }
        if (hasAsked)
            Dialog_Message.ForceClose();
    }

    void AskWhetherToWait(Action keepWaiting)
    {
        QVLanguageStrings texts = QVLanguage.Strings;
        Dialog_Message.ShowMessage(
            texts.GetString("GAME_CENTER_SIGN_IN_FAILED_TITLE"), texts.GetString("GAME_CENTER_SIGN_IN_FAILED_DESC"),
            texts.GetString("STORE_YES"), texts.GetString("STORE_NO"), Yes, No);
        DialogStack.Instance.RaiseOverLoadingScreen();

        void Yes()
        {
            Log.Info("Sign in again");
            keepWaiting();
        }

        void No()
        {
            Log.Info("Keep playing");
            OnAuthenticated(success: IsSocialActive());
            skipAuthenByTimeout = true;
        }
    }

    void Remember(bool isSignedIn)
    {
        Preferences.Set(GooglePlayLoginStatusKey, (int)(isSignedIn ? GooglePlayLoginStatus.Success : GooglePlayLoginStatus.Failed));
        if (!isSignedIn || GamesService?.LocalUser is not { } user)
            return;
        SocialId = user.Id;
        SocialName = user.UserName;
    }

    IEnumerator LinkAccount()
    {
        currentCloudSaveState = CloudSaveState.Authenticate;
        m_hasMissedCloud = true;
        int? answer = null;
        bool hasChanged = false;
        if (IsSocialActive())
            API.Instance.LoginGameService(SocialId, SocialName, OnLinked);
        else
            API.Instance.Logout(OnLinked);
        yield return Wait.Until(() => answer is not null);

        // Only now: the next try begins as soon as it sees this, and would pass for the answer to this one.
        if (answer != 0)
        {
            currentCloudSaveState = CloudSaveState.Error;
            yield break;
        }
        if (hasChanged)
        {
            // Profile and mail were fetched at the connect, for the player that the device was before.
            PlayFabManager.LogInIfNeeded();
            MailboxManager.Instance.LoadForOtherPlayer();
            SavePast.NoteNewAccount();
        }
        Routine synchronising = Synchronise();

        // The menu opens with the save of the account.
        if (SavePast.IsAccountNew)
            yield return synchronising;

        void OnLinked(int code, string message, bool accountChanged)
        {
            (answer, hasChanged) = (code, accountChanged);
            if (code != 0)
                Log.Info($"LoginGameService fail {code}:{message}");
        }
    }
}
