namespace Farlane.Game;

/// <summary>What the events in a boss's clips can call.</summary>
public sealed class AnimationFunctions : Component
{
    const float MusicDelay = .25f;
    const float MusicFade = .5f;

    /// <summary>The clip "Flyby_held" goes on where "Flyby" stands still: gown, flames and eyes move, but not his place.</summary>
    const string Held = "_held";
    const float SecondsToHeld = .3f;

    ClipState? m_held;
    bool m_isFreezing;
    bool m_isAlteringTime;

    /// <summary>In a wide window. If the camera closed in there, the banner would cover his hat.</summary>
    static bool IsBannerNearBoss => Screen.Width > 1.5f * Screen.Height;

    public void GenerateEvent(string eventName) => EventDispatch.GenerateEvent(eventName);

    public void WobbleCamera(float intensity) => CameraWobble.WobbleCamera(intensity);

    /// <param name="duration">Real seconds.</param>
    public void AlterTimeScale(float scale, float duration) => StartRoutine(AlterTime(scale, duration));

    public void FreezeGameIntro(float duration)
    {
        StartRoutine(Freeze(duration, "OnBossBattleIntroStart", "OnBossBattleIntroEnd"));
        StartRoutine(ChangeMusic(() => EventDispatch.GenerateEvent("BossMusicStart")));
    }

    public void FreezeGameOutro(float duration)
    {
        StartRoutine(Freeze(duration, "OnBossBattleOutroStart", "OnBossBattleOutroEnd"));
        StartRoutine(ChangeMusic(() => EventDispatch.GenerateEvent("GameMusicStart", MusicFade)));
    }

    /// <summary>Nobody else would let time run again.</summary>
    protected override void OnDisabled()
    {
        StopRoutines();
        if (m_isFreezing)
            Thaw();
        if (m_isAlteringTime)
            RestoreTime();
    }

    void Thaw()
    {
        m_isFreezing = false;
        m_held?.IsPlaying = false;
        TimeScaler.BossIntroTimeScale = 1;
    }

    /// <summary>A pause has set the same factor, and sets it back itself.</summary>
    void RestoreTime()
    {
        m_isAlteringTime = false;
        if (GameState.GetMode() != GameState.Mode.PauseMenu)
            TimeScaler.Scale = 1;
    }

    /// <summary>Real seconds, but not those of a pause.</summary>
    /// <param name="step">Takes the share of the time that has passed.</param>
    static IEnumerator WaitUnpaused(float seconds, Action<float>? step = null)
    {
        for (float waited = 0; waited < seconds; waited += IndependantTimeDelta.Delta * TimeScaler.Scale)
        {
            step?.Invoke(waited / seconds);
            yield return null;
        }
    }

    IEnumerator AlterTime(float scale, float duration)
    {
        m_isAlteringTime = true;
        TimeScaler.Scale = scale;
        if (duration > 0)
            yield return Wait.RealSeconds(duration);
        RestoreTime();
    }

    /// <summary>The camera moves a little meanwhile, or the game would seem to hang. When time runs again, it goes back by itself.</summary>
    IEnumerator Freeze(float duration, string startEvent, string endEvent)
    {
        EventDispatch.GenerateEvent(startEvent);
        m_isFreezing = true;
        TimeScaler.BossIntroTimeScale = 0;
        m_held = FindHeldClip();
        Camera camera = CameraTypeMain.Instance.GetCamera();
        float before = camera.FieldOfView, closer = IsBannerNearBoss ? -.03f : .05f;
        yield return WaitUnpaused(duration, share =>
        {
            camera.FieldOfView = before * (1 - closer * Maths.SmoothStep(0, 1, share));
            PlayHeldClip(share, duration);
        });
        EventDispatch.GenerateEvent(endEvent);
        yield return null;
        Thaw();
    }

    ClipState? FindHeldClip()
    {
        ClipPlayer clips = Need<ClipPlayer>();
        foreach (ClipState state in clips.States)
            if (state.IsPlaying && clips[state.Name + Held] is { } held)
                return held;
        return null;
    }

    /// <summary>It covers the frozen pose and gives way to it again, so that he does not jump when time goes on.</summary>
    void PlayHeldClip(float share, float duration)
    {
        if (m_held is not { } held)
            return;
        held.Layer = 1;
        held.IsPlaying = true;
        held.Share = share;
        held.Weight = Maths.SmoothStep(0, 1, Math.Min(share, 1 - share) * duration / SecondsToHeld);
    }

    static IEnumerator ChangeMusic(Action change)
    {
        yield return WaitUnpaused(MusicDelay);
        change();
    }
}
