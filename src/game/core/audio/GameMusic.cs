namespace Farlane.Game;

/// <summary>The music follows the game: menu, run, boss, the end of a run. The run's piece gains layers with speed and thins out in the air.</summary>
public sealed class GameMusic : MonoSingleton<GameMusic>
{
    const float ChangeSeconds = .5f, BarSeconds = 1.6f, SpringSeconds = .3f;

    [Authored] AudioClip m_menuClip = null!;
    [Authored] AudioClip m_gameOverClip = null!;
    [Authored] AudioClip m_jogClip = null!;
    [Authored] AudioClip m_runClip = null!;
    [Authored] AudioClip m_sprintClip = null!;
    [Authored] AudioClip m_airClip = null!;
    [Authored] float m_volume = .6f;

    /// <summary>The menu's share of that volume: a run begins with a lift.</summary>
    [Authored] float m_menuLevel = 1;

    /// <summary>From these speeds on the second and the third layer play.</summary>
    [Authored] float m_runSpeed = 28;
    [Authored] float m_sprintSpeed = 48;

    MusicVoice m_menu = null!, m_gameOver = null!, m_boss = null!, m_jog = null!, m_run = null!, m_sprint = null!, m_air = null!;
    MusicVoice[] m_voices = [], m_layers = [];
    float m_layerSeconds, m_pace;
    bool m_isInAir, m_hasBossMusicStarted, m_isHeld;

    public enum Piece
    {
        None,
        Menu,
        Run,
        Boss,
        GameOver,
    }

    public Piece Playing { get; private set; }

    protected override void Wake()
    {
        base.Wake();
        m_layers = [m_jog = Voice(), m_run = Voice(), m_sprint = Voice(), m_air = Voice()];
        m_voices = [m_menu = Voice(), m_gameOver = Voice(), m_boss = Voice(), .. m_layers];
        string[] events =
        [
            "StartGameState", "DisableGameState", "OnGameFinished", "OnSpringStart", "OnSpringEnd",
            "BossMusicStart", "BossMusicEnd", "GameMusicStart", "3rdPartyActive", "3rdPartyInactive",
        ];
        EventDispatch.RegisterInterests(this, events);

        MusicVoice Voice() => new(Object.Add<AudioSource>());
    }

    protected override void Step()
    {
        if (Playing == Piece.GameOver && !m_gameOver.IsPlaying)
            Play(Piece.Menu);
        if (Playing == Piece.Run)
            MixRun();
        foreach (MusicVoice voice in m_voices)
            voice.Step(m_volume * Audio.MusicVolume);
        Rest();
    }

    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode == GameState.Mode.Menu)
            Play(Piece.Menu);
        else if (mode == GameState.Mode.Game && Playing != Piece.Boss)
            Play(Piece.Run);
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

    void Event_OnSpringStart(SpringTV.Type type) => (m_isInAir, m_layerSeconds) = (true, SpringSeconds);

    void Event_OnSpringEnd() => m_isInAir = false;

    void Event_BossMusicStart()
    {
        if (m_hasBossMusicStarted)
            return;
        m_hasBossMusicStarted = true;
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

    void Event_3rdPartyActive() => m_isHeld = true;

    void Event_3rdPartyInactive() => m_isHeld = false;

    void LeaveRun() => m_isInAir = m_hasBossMusicStarted = false;

    /// <summary>What has faded out stands still, and everything does under an advert or while the window is minimised.</summary>
    void Rest()
    {
        bool isHeld = m_isHeld || App.IsPaused;
        foreach (MusicVoice voice in m_voices)
            voice.IsPaused = isHeld || voice.IsSilent;
        // The layers of a run only stop and go on together, which keeps them in step.
        bool isRunSilent = Array.TrueForAll(m_layers, static layer => layer.IsSilent);
        foreach (MusicVoice layer in m_layers)
            layer.IsPaused = isHeld || isRunSilent;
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
        if (m_jog.IsPlaying)
            return;
        m_jog.Begin(m_jogClip, level: 0);
        m_run.Begin(m_runClip, level: 0);
        m_sprint.Begin(m_sprintClip, level: 0);
        m_air.Begin(m_airClip, level: 0);
    }

    void MixRun()
    {
        // A roll's surge is over before a bar is: the layers would only swell up and down at random.
        if (Kestro.Tracker is not { IsRolling: true })
            m_pace = Kestro.Tracker?.Speed ?? 0;
        m_air.FadeTo(m_isInAir ? 1 : 0, m_layerSeconds);
        m_jog.FadeTo(m_isInAir ? 0 : 1, m_layerSeconds);
        m_run.FadeTo(!m_isInAir && m_pace >= m_runSpeed ? 1 : 0, m_layerSeconds);
        m_sprint.FadeTo(!m_isInAir && m_pace >= m_sprintSpeed ? 1 : 0, m_layerSeconds);
        if (!m_isInAir && m_jog.Level >= 1)
            m_layerSeconds = BarSeconds;
    }
}
