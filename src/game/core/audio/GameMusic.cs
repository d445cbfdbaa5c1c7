namespace Farlane.Game;

/// <summary>
/// The music follows the game: menu, run, boss, the end of a run. A run has one piece from sunset to sunrise, and one for the other hours.
/// Both gain layers with speed and thin out in the air, where one takes over from the other.
/// </summary>
public sealed class GameMusic : MonoSingleton<GameMusic>
{
    const float ChangeSeconds = .5f, SpringSeconds = .3f;

    /// <summary>How loud it is while he lies on the ground, and on the pause page.</summary>
    const float HushedLevel = .6f;

    [Authored] AudioClip m_menuClip = null!;
    [Authored] AudioClip m_gameOverClip = null!;

    /// <summary>The layers of the run's two pieces: jog, run, sprint and air.</summary>
    [Authored] AudioClip[] m_dayClips = [];
    [Authored] AudioClip[] m_nightClips = [];

    [Authored] float m_volume = .6f;

    /// <summary>The menu's share of that volume: a run begins with a lift.</summary>
    [Authored] float m_menuLevel = 1;

    /// <summary>From these speeds on the second and the third layer play.</summary>
    [Authored] float m_runSpeed = 28;
    [Authored] float m_sprintSpeed = 48;

    MusicVoice m_menu = null!, m_gameOver = null!, m_boss = null!;
    RunBand m_day = null!, m_night = null!, m_band = null!;
    MusicVoice[] m_voices = [];
    float m_layerSeconds, m_pace;
    bool m_isInAir, m_isNight, m_isBossNear, m_hasBossMusicStarted, m_isHeld;

    public enum Piece
    {
        None,
        Menu,
        Run,
        Boss,
        GameOver,
    }

    public Piece Playing { get; private set; }

    RunBand BandOfHour => m_isNight ? m_night : m_day;

    static bool IsHushed => Kestro.Tracker is { IsDown: true } || GameState.GetMode() == GameState.Mode.PauseMenu;

    protected override void Wake()
    {
        base.Wake();
        m_band = m_day = Band(barsInPhrase: 4);
        m_night = Band(barsInPhrase: 24);
        m_voices = [m_menu = Voice(), m_gameOver = Voice(), m_boss = Voice(), .. m_day.Layers, .. m_night.Layers];
        string[] events =
        [
            "StartGameState", "DisableGameState", "OnGameFinished", "OnSpringStart", "OnSpringEnd",
            "BossMusicStart", "BossMusicEnd", "GameMusicStart", "OnDayNightCycleUpdated", "3rdPartyActive", "3rdPartyInactive",
        ];
        EventDispatch.RegisterInterests(this, events);

        MusicVoice Voice() => new(Object.Add<AudioSource>());
        RunBand Band(int barsInPhrase) => new(Voice(), Voice(), Voice(), Voice(), barsInPhrase);
    }

    protected override void Step()
    {
        if (Playing == Piece.GameOver && !m_gameOver.IsPlaying)
            Play(Piece.Menu);
        if (Playing == Piece.Run)
            MixRun();
        else if (Playing == Piece.Boss)
            m_boss.FadeTo(IsHushed ? HushedLevel : 1, SpringSeconds);
        foreach (MusicVoice voice in m_voices)
            voice.Step(m_volume * Audio.MusicVolume);
        Rest();
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Menu)
            Play(Piece.Menu);
        else if (mode == GameState.Mode.Game && Playing is not (Piece.Boss or Piece.Run))
        {
            Play(Piece.Run);
            m_layerSeconds = m_band.IsAtDownbeat ? 0 : ChangeSeconds;
        }
    }

    void Event_DisableGameState()
    {
        LeaveRun();
        if (Playing is Piece.Run or Piece.Boss)
            Play(Piece.None);
    }

    void Event_OnGameFinished()
    {
        LeaveRun();
        Play(Piece.GameOver);
    }

    void Event_OnSpringStart(SpringTV.Type type) => (m_isInAir, m_isBossNear) = (true, type is SpringTV.Type.BossStart or SpringTV.Type.BossEnd);

    void Event_OnSpringEnd() => m_isInAir = false;

    void Event_BossMusicStart()
    {
        if (m_hasBossMusicStarted)
            return;
        m_hasBossMusicStarted = true;
        // Nearly always it is morning after him.
        m_isNight = false;
        Play(Piece.Boss);
    }

    void Event_BossMusicEnd(float fadeTime)
    {
        if (Playing == Piece.Boss)
            Play(Piece.None, fadeTime);
    }

    // A boss that a reset unloads raises this late, when the run is long over.
    void Event_GameMusicStart(float fadeTime)
    {
        if (!m_hasBossMusicStarted || GameState.GetMode() is GameState.Mode.Menu or GameState.Mode.Undefined)
            return;
        m_hasBossMusicStarted = false;
        Play(Piece.Run, fadeTime);
    }

    void Event_OnDayNightCycleUpdated(DayNightController.TimeOfDay newTimeOfDay)
    {
        // A boss is met at night, but has his own music: for the few seconds before it no third piece begins, and the one after it stays.
        if (!m_isBossNear)
            m_isNight = newTimeOfDay is DayNightController.TimeOfDay.sunset or DayNightController.TimeOfDay.night;
    }

    void Event_3rdPartyActive() => m_isHeld = true;

    void Event_3rdPartyInactive() => m_isHeld = false;

    void LeaveRun() => m_isInAir = m_isBossNear = m_hasBossMusicStarted = false;

    /// <summary>What has faded out stands still, and everything does under an advert or while the window is minimised.</summary>
    void Rest()
    {
        bool isHeld = m_isHeld || App.IsPaused;
        foreach (MusicVoice voice in m_voices)
            voice.IsPaused = isHeld || voice.IsSilent;
        m_day.Rest(isHeld);
        m_night.Rest(isHeld);
    }

    void Play(Piece piece, float fadeSeconds = ChangeSeconds)
    {
        if (piece == Playing)
            return;
        Playing = piece;
        foreach (MusicVoice voice in m_voices)
            voice.FadeTo(0, fadeSeconds);
        switch (piece)
        {
            case Piece.Menu: GoOnWithMenu(fadeSeconds); break;
            case Piece.Boss: m_boss.Begin(BossState.GetMusic(), level: 1); break;
            case Piece.GameOver: m_gameOver.Begin(m_gameOverClip, level: 1, loops: false); break;
            case Piece.Run: GoOnWithRun(fadeSeconds); break;
        }
    }

    // Menu and run begin once and then go on where they were left: the same first bars after every run would wear out.
    void GoOnWithMenu(float fadeSeconds)
    {
        if (!m_menu.IsPlaying)
            m_menu.Begin(m_menuClip, m_menuLevel);
        m_menu.FadeTo(m_menuLevel, fadeSeconds);
    }

    void GoOnWithRun(float fadeSeconds)
    {
        m_layerSeconds = fadeSeconds;
        m_band = BandOfHour;
        if (!m_band.HasBegun)
            m_band.Begin(m_isNight ? m_nightClips : m_dayClips);
    }

    void MixRun()
    {
        // One piece breathes out before a bar line, and on it the other one begins.
        bool isNewHour = m_band != BandOfHour, enters = isNewHour && (m_band.HasNewBar || m_band.IsAtDownbeat);
        if (enters || isNewHour && m_band.SecondsToBar < SpringSeconds)
        {
            m_band.FadeOut(SpringSeconds);
            if (!enters)
                return;
            GoOnWithRun(fadeSeconds: 0);
        }
        // A roll's surge is over before a bar is: the layers would only swell up and down at random.
        if (Kestro.Tracker is not { IsRolling: true })
            m_pace = Kestro.Tracker?.Speed ?? 0;
        // The airy layer is also what is left of the band when he falls: the drums come back with him.
        bool isHushed = IsHushed, isAiry = m_isInAir || isHushed;
        if (isAiry && !enters)
            m_layerSeconds = SpringSeconds;
        m_band.Air.FadeTo(isHushed ? HushedLevel : isAiry ? 1 : 0, m_layerSeconds);
        m_band.Jog.FadeTo(isAiry ? 0 : 1, m_layerSeconds);
        m_band.Run.FadeTo(!isAiry && m_pace >= m_runSpeed ? 1 : 0, m_layerSeconds);
        // The last layer joins on a bar line: after a flight the others have a moment to themselves.
        bool maySprint = m_band.HasNewBar || !m_band.Sprint.IsSilent;
        m_band.Sprint.FadeTo(!isAiry && maySprint && m_pace >= m_sprintSpeed ? 1 : 0, m_layerSeconds);
        if (!isAiry && m_band.Jog.Level >= 1)
            m_layerSeconds = RunBand.BarSeconds;
    }
}
