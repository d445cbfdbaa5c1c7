namespace Farlane.Game;

public partial class KestroAnimationControl
{
    const int DanceLayer = 2;
    const float DanceFade = .2f;
    const float HoverFade = .5f;
    const double SpringStartSeconds = .1;

    [Authored] BankVariableAnim m_springLaunch = new();
    [Authored] BankVariableAnim m_springLaunchToGlide = new();
    [Authored] BankVariableAnim m_springGlide = new();
    [Authored] BankVariableAnim m_springPrepareToLand = new();
    [Authored] string m_springHover = "";
    [Authored] string m_springLandIntoRun = "Kst_SpringLand";
    [Authored] string m_springDanceKeyword = "Dance";
    [Authored] bool m_stopCameraWhileDancing;
    [Authored] float m_verticalOffsetWhileSpringing;
    [Authored] bool m_prerunCameraFlipSide;

    Dictionary<CartesianDir, string[]> m_danceAnims = [];
    bool m_isBanking;
    bool m_isBossSuccess;
    bool m_isBossFailure;
    double m_launchTime = double.NegativeInfinity;

    public string SpringLaunch => GetAnimName(m_springLaunch);
    public string SpringLaunchToGlide => GetAnimName(m_springLaunchToGlide);
    public string SpringGlide => GetAnimName(m_springGlide);
    public string SpringPrepareToLand => GetAnimName(m_springPrepareToLand);

    bool IsOnSpringStart => Time.Now - m_launchTime < SpringStartSeconds;

    public bool ShouldStopWhileDancing() => m_stopCameraWhileDancing;

    public bool ShouldPrerunCameraFlipSide() => m_prerunCameraFlipSide;

    public float GetCharacterSpecificVerticalOffsetWhileSpringing() => m_verticalOffsetWhileSpringing;

    public string GetAnimName(BankVariableAnim animVariants)
    {
        if (m_isBanking)
            return animVariants.BankVariant;
        if (m_isBossSuccess)
            return animVariants.BossSuccessVariant;
        return m_isBossFailure ? animVariants.BossFailureVariant : animVariants.Regular;
    }

    /// <summary>Empty when the courier knows no dance for it.</summary>
    public string FindSuitableSpringGesture(CartesianDir gestureDir)
        => m_danceAnims.TryGetValue(gestureDir, out string[]? dances) ? dances[Chance.Below(dances.Length)] : "";

    void Event_OnSpringStart(SpringTV.Type springType)
    {
        Interrupt();
        m_isBossFailure = false;
        m_isBossSuccess = springType == SpringTV.Type.BossEnd;
        m_isBanking = springType == SpringTV.Type.Bank;
        m_launchTime = Time.Now;
        StopAnimation();
        // Held, or he would run on thin air until he comes down.
        Play(SpringLaunch, m_animComponent[SpringLaunch]?.Outside == Clip.Wrap.Loop ? Clip.Wrap.Loop : Clip.Wrap.Hold);
        StartRoutine(HoverAfterLaunch());
    }

    void Event_OnSingleSpringGestureSuccess(CartesianDir gestureDir) => CrossFadeAnimation(FindSuitableSpringGesture(gestureDir), DanceFade);

    void Event_OnSpringDescent(float springJumpTimeRemaining)
    {
        callStopCoroutine();
        StartRoutine(GlideAndLand(GameState.TimeInGame + springJumpTimeRemaining));
    }

    void Event_OnSpringEnd() => ForgetSpring();

    void FindSpringDanceAnims()
    {
        ClipState[] dances = [.. m_animComponent.States.Where(state => state.Name.Contains(m_springDanceKeyword))];
        foreach (ClipState dance in dances)
            dance.Layer = DanceLayer;
        m_danceAnims = dances.Select(dance => dance.Name).GroupBy(DirectionOf).ToDictionary(same => same.Key, same => same.ToArray());
    }

    static CartesianDir DirectionOf(string dance)
    {
        if (dance.Contains("Down"))
            return CartesianDir.Down;
        if (dance.Contains("Right"))
            return CartesianDir.Right;
        return dance.Contains("Up") ? CartesianDir.Up : CartesianDir.Left;
    }

    /// <summary>He hangs above the clouds for seconds, with the camera close.</summary>
    IEnumerator HoverAfterLaunch()
    {
        while (IsUnderWay(SpringLaunch))
            yield return null;
        Play(m_springHover, Clip.Wrap.Loop, HoverFade);
    }

    /// <summary>Whoever has lost to a boss glides already.</summary>
    IEnumerator GlideAndLand(float touchDown)
    {
        float prepareTime = touchDown - (m_animComponent[SpringPrepareToLand]?.Length ?? 0);
        if (!m_isBossFailure)
        {
            while (m_animComponent[SpringLaunch]?.Outside != Clip.Wrap.Loop && IsUnderWay(SpringLaunch) && GameState.TimeInGame < prepareTime)
                yield return null;
            Play(SpringLaunchToGlide, Clip.Wrap.Hold);
        }
        while (GameState.TimeInGame < prepareTime)
        {
            if (!IsUnderWay(SpringLaunchToGlide) && !IsPlaying(SpringGlide))
                Play(SpringGlide, Clip.Wrap.Loop);
            yield return null;
        }
        // The spring may end, and its variants with it, before the clip does.
        string prepare = SpringPrepareToLand;
        Play(prepare, Clip.Wrap.Hold);
        while (IsUnderWay(prepare))
            yield return null;
        m_groundSlamParticles.Play();
        if (!IsBallShown)
            Play(m_springLandIntoRun, Clip.Wrap.Once);
    }

    void ForgetSpring()
    {
        RunTypeCurrent = runType.behind;
        m_isBanking = false;
        m_isBossSuccess = false;
        m_isBossFailure = false;
    }

    /// <summary>One moment of a spring flight, as a clip for each kind of flight.</summary>
    public sealed class BankVariableAnim
    {
        [Authored] public string Regular { get; set; } = "";
        [Authored] public string BankVariant { get; set; } = "";
        [Authored] public string BossSuccessVariant { get; set; } = "";
        [Authored] public string BossFailureVariant { get; set; } = "";
    }
}
