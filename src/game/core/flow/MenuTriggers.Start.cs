namespace Farlane.Game;

// From the press of Play to the first step of the run.
public sealed partial class MenuTriggers
{
    const float SecondsOfFullBar = .5f;

    IEnumerator StartGame()
    {
        Coroutine<bool> loading = this.StartCoroutine<bool>(LoadCharacterAndContent());
        yield return loading.routine;
        if (!loading.result)
        {
            GiveUpStart();
            yield break;
        }

        while (!TrackGenerator.Instance.IsGenerated || m_trackReset is { IsRunning: true } || DialogStack.IsDialogShown)
            yield return null;
        bool needsNewTrack = GameState.Instance.NeedsNewTrack;
        if (needsNewTrack)
            yield return ReloadTrack();

        // The menu can be pressed all this while, and a page that is on its way would come up over the run.
        while (MenuStack.IsMoving || App.IsAway || JXAds.IsShowingAdvert())
            yield return null;
        if (Kestro.MenuAnimationControl is { } intro)
            yield return intro.GameIntroSequenceStart();
        while (DialogStack.IsDialogShown)
        {
            // Behind the loading screen nobody could answer it.
            if (needsNewTrack)
                DialogStack.HideDialog();
            yield return null;
        }
        GameState.Instance.StartRun();
        if (Kestro.Tracker is { InternalTracker: null } runner)
            runner.StartRoutine(runner.WaitForCleanTrack());
        if (needsNewTrack)
            yield return GameState.LeaveLoadingScreen();
        yield return Kestro.MenuAnimationControl?.GameIntroSequenceEnd();
    }

    static IEnumerator ReloadTrack()
    {
        EventDispatch.GenerateEvent("OnTransitionStarted");
        yield return LoadingScreenFlow.Instance.TransitionIn();
        GameState.Instance.ResetWorld();
        yield return GameState.Instance.BuildTrack();
        LoadingScreenFlow.Instance.Progress = 1;
        while (!LoadingScreenFlow.Instance.MinimumTimeOver)
            yield return null;
    }

    /// <summary>The first bool that it yields ends it, and says whether the run can start.</summary>
    static IEnumerator LoadCharacterAndContent()
    {
        CharacterState characters = CharacterState.Instance;
        Characters.Type character = Carousel.FrontCharacter;
        characters.LoadCharacter(character);
        var download = new DownloadWatch(characters, Dialog_CharacterDownload.SetDownloadProgress, Dialog_CharacterDownload.CloseDialog);
        yield return download.Wait(() => Dialog_CharacterDownload.Display(character, CloseCharacterDownload));
        if (download.IsGivenUp)
        {
            yield return KeepActiveCharacter();
            character = characters.ActiveCharacter;
        }
        else if (characters.Error is not null)
        {
            ReportFailedDownload();
            yield return false;
        }

        ContentRequirements content = ContentRequirements.Instance;
        content.StartRoutine(content.LoadContentSet(CharacterContentManager.GetContentSet(character)));
        download = new DownloadWatch(content, Dialog_ContentDownload.SetDownloadProgress, Dialog_ContentDownload.CloseDialog);
        yield return download.Wait(() => Dialog_ContentDownload.Display(download.GiveUp));
        if (content.Error is not null && !download.IsGivenUp)
            ReportFailedDownload();
        yield return content.Error is null && !download.IsGivenUp;

        // Once the download is over the models are being exchanged, and nothing would announce the new one.
        void CloseCharacterDownload()
        {
            if (CharacterContentManager.GetIsDownloadRequired(character))
                download.GiveUp();
        }
    }

    static IEnumerator KeepActiveCharacter()
    {
        CharacterState characters = CharacterState.Instance;
        characters.BackgroundLoadCurrentCharacter();
        if (CharacterState.CharacterUnlocked(characters.ActiveCharacter))
            yield break;
        characters.LoadCharacter(Characters.Type.Kestro);
        while (!characters.IsDone)
            yield return null;
    }

    static void ReportFailedDownload() => DialogContent_GeneralInfo.Display(DialogContent_GeneralInfo.Type.CharacterDownloadFailed);

    void GiveUpStart()
    {
        AbandonStart();

        // The results have switched their buttons off.
        if (GameState.GetMode() == GameState.Mode.PauseMenu)
            GoHome();
    }

    static void AbandonStart()
    {
        CharacterSelection.Instance?.m_starting = false;
        TutorialSystem.instance()?.EndReplay();
        FestiveEventManager.Instance?.TicketController.TicketPledgeCancelled();
    }

    /// <summary>Waits for a load, with a dialog as soon as it turns out to need the network.</summary>
    sealed class DownloadWatch(IContentDownloader downloader, Action<float> showProgress, Action closeDialog)
    {
        public bool IsGivenUp { get; private set; }

        public void GiveUp() => IsGivenUp = true;

        public IEnumerator Wait(Action openDialog)
        {
            bool hasDialog = false;
            while (!IsGivenUp && !downloader.IsDone)
            {
                if (!hasDialog && downloader.IsDownloadRequired)
                {
                    hasDialog = true;
                    openDialog();
                }
                if (hasDialog)
                    showProgress(downloader.DownloadProgress);
                yield return null;
            }
            if (!hasDialog)
                yield break;
            if (!IsGivenUp && downloader.Error is null)
            {
                showProgress(1);
                yield return Engine.Wait.RealSeconds(SecondsOfFullBar);
                IsGivenUp = false;
            }
            closeDialog();
        }
    }
}
