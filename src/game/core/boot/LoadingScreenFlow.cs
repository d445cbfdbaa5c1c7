namespace Farlane.Game;

/// <summary>
/// The pictures behind which the game loads: the idents once, then the loading screen at every transition. It goes by the engine's
/// own real time, since the game's comes with a scene that is loaded behind it.
/// </summary>
public sealed class LoadingScreenFlow : MonoSingleton<LoadingScreenFlow>
{
    /// <summary>A page is shown a frame after it was asked for, and announced five frames later.</summary>
    const int FramesOfAPage = 7;

    /// <summary>A frame that loaded something is long, and would swallow a whole fade.</summary>
    const float LongestFadeStep = .05f;

    [Authored] CanvasGroup m_cover = null!;
    [Authored] List<LoadingScreenProperties> m_idents = [];
    [Authored] LoadingScreenProperties m_loading = null!;
    [Authored] Text m_failure = null!;

    double m_shownSince;

    /// <summary>Nothing of the game can be seen.</summary>
    public static bool Covers => Instance.Exists && Instance.m_cover is { Object.Active: true, Opacity: >= 1 };

    public bool FirstIdentFinished { get; private set; }
    public bool IdentsFinished { get; private set; }
    public bool MinimumTimeOver => SecondsShown >= m_loading.MinimumSeconds;

    /// <summary>Share of the work behind the screen that is done.</summary>
    public float Progress { get; set; }

    /// <summary>What the bar may show: it must not be full while the screen still has to stay.</summary>
    public float ShownProgress => Math.Min(Progress, SecondsShown / m_loading.MinimumSeconds);

    float SecondsShown => (float)(Time.RealNow - m_shownSince);

    protected override void Step() => Screen.IsCovered = Covers;

    public void ShowIdents() => StartRoutine(Idents());

    /// <summary>Ends when the picture covers the screen.</summary>
    public IEnumerator TransitionIn()
    {
        if (!m_cover.Object.Active)
        {
            Progress = 0;
            m_shownSince = Time.RealNow;
            m_cover.Object.Active = true;
        }
        yield return Fade(m_cover, 1, m_loading.FadeSeconds);
    }

    /// <summary>Ends when the menu stands behind the screen and the screen has been read. It never hides the question for the age.</summary>
    public IEnumerator WaitForPage()
    {
        yield return Wait.Frames(FramesOfAPage);
        while (!MinimumTimeOver && !Dialog_AgeGate.IsOnDialogStack)
            yield return null;
    }

    /// <summary>Ends when the picture has gone.</summary>
    public IEnumerator TransitionOut()
    {
        yield return Fade(m_cover, 0, m_loading.FadeSeconds);
        m_cover.Object.Active = false;
        GameAnalytics.Instance.NotifyLoadScreen(m_loading, SecondsShown, initialLoad: false);
    }

    /// <summary>In English, since the tables may be damaged as well.</summary>
    public void ShowFailure(string part)
    {
        StopRoutines();
        foreach (LoadingScreenProperties screen in m_idents.Append(m_loading))
            screen.Object.Active = false;
        m_failure.Content = $"A part of the game is damaged ({part}).\nPlease install it again.";
        m_failure.Object.Active = true;
    }

    IEnumerator Idents()
    {
        foreach (LoadingScreenProperties ident in m_idents)
        {
            yield return Show(ident);
            while (SecondsShown < ident.MinimumSeconds)
                yield return null;
            yield return Fade(ident.Need<CanvasGroup>(), 0, ident.FadeSeconds);
            ident.Object.Active = false;
            GameAnalytics.Instance.NotifyLoadScreen(ident, SecondsShown, initialLoad: !FirstIdentFinished);
            FirstIdentFinished = true;
        }
        IdentsFinished = true;
        yield return Show(m_loading);
    }

    IEnumerator Show(LoadingScreenProperties screen)
    {
        m_shownSince = Time.RealNow;
        CanvasGroup group = screen.Need<CanvasGroup>();
        group.Opacity = 0;
        screen.Object.Active = true;
        return Fade(group, 1, screen.FadeSeconds);
    }

    static IEnumerator Fade(CanvasGroup group, float to, float seconds)
    {
        while (group.Opacity != to)
        {
            yield return null;
            float step = Math.Min(Time.RealDelta, LongestFadeStep) / seconds;
            group.Opacity = to > group.Opacity ? Math.Min(to, group.Opacity + step) : Math.Max(to, group.Opacity - step);
        }
    }
}
