namespace Farlane.Game;

/// <summary>The music follows the game: menu, run, boss, the end of a run. The run's piece gains layers with speed and thins out in the air.</summary>
public sealed class GameMusic : MonoSingleton<GameMusic>
{
    const float ChangeSeconds = .5f, BarSeconds = 1.6f, SpringSeconds = .3f;

    /// <summary>Four bars of the run's tune, which begin like a beginning, and how long before the next ones it stops.</summary>
    const float PhraseSeconds = 4 * BarSeconds, Upbeat = .03f;

    /// <summary>How loud it is while he lies on the ground, and on the pause page.</summary>
    const float HushedLevel = .6f;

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
    int m_phrase;
    bool m_isInAir, m_hasBossMusicStarted, m_isHeld, m_isAtDownbeat = true;

    public enum Piece
    {
        None,
        Menu,
        Run,
        Boss,
        GameOver,
    }

    public Piece Playing { get; private set; }

    static bool IsHushed => Kestro.Tracker is { IsDown: true } || GameState.GetMode() == GameState.Mode.PauseMenu;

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
            m_layerSeconds = m_isAtDownbeat ? 0 : ChangeSeconds;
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

    void Event_OnSpringStart(SpringTV.Type type) => m_isInAir = true;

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
        // The layers of a run only stop and go on together, which keeps them in step. Unheard they play to the end of a phrase: the next run
        // begins with a downbeat.
        int phrase = (int)((m_jog.Position + Upbeat) / PhraseSeconds);
        m_isAtDownbeat = Array.TrueForAll(m_layers, static layer => layer.IsSilent) && (m_isAtDownbeat || phrase != m_phrase);
        m_phrase = phrase;
        foreach (MusicVoice layer in m_layers)
            layer.IsPaused = isHeld || m_isAtDownbeat;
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
        // The airy layer is also what is left of the band when he falls: the drums come back with him.
        bool isHushed = IsHushed, isAiry = m_isInAir || isHushed;
        if (isAiry)
            m_layerSeconds = SpringSeconds;
        m_air.FadeTo(isHushed ? HushedLevel : isAiry ? 1 : 0, m_layerSeconds);
        m_jog.FadeTo(isAiry ? 0 : 1, m_layerSeconds);
        m_run.FadeTo(!isAiry && m_pace >= m_runSpeed ? 1 : 0, m_layerSeconds);
        m_sprint.FadeTo(!isAiry && m_pace >= m_sprintSpeed ? 1 : 0, m_layerSeconds);
        if (!isAiry && m_jog.Level >= 1)
            m_layerSeconds = BarSeconds;
    }
}
