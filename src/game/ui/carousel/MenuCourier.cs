namespace Farlane.Game;

/// <summary>The figure of the carousel's front courier on the menu's stage. He pops up and waves when chosen, and cheers when unlocked.</summary>
public sealed class MenuCourier : Component
{
    const float FadeSeconds = .25f;

    /// <summary>Left alone for so long, he finds something to do.</summary>
    const float SecondsOfPatience = 6;

    static readonly string[] s_pastimes = ["stretch", "eager"];

    [Authored] ParticleSystem m_confetti = null!;

    Characters.Type m_shown = Characters.Type.NoCharacter;
    bool m_wasLocked;
    ClipPlayer? m_figure;
    Routine? m_gesture;

    protected override void OnEnabled()
    {
        EventDispatch.RegisterInterest("RefreshCarousel", this);
        Event_RefreshCarousel();
        m_figure!.Play("idle");
        Gesture("wave");
    }

    protected override void OnDisabled() => EventDispatch.UnregisterAllInterest(this);

    void Event_RefreshCarousel()
    {
        bool isLocked = !CharacterState.CharacterUnlocked(Carousel.FrontCharacter);
        if (Carousel.FrontCharacter != m_shown)
            Present(Carousel.FrontCharacter);
        else if (m_wasLocked && !isLocked)
            Celebrate();
        m_wasLocked = isLocked;
    }

    void Present(Characters.Type character)
    {
        m_figure?.Object.Destroy();
        Assets.Release<SceneObject>($"characters/{m_shown}");
        Assets.Release<Mesh>($"characters/{m_shown}");

        m_shown = character;
        Need<MenuMeshBobble>().Begin();
        m_figure = Assets.Load<SceneObject>($"characters/{character}").Copy(Object).Need<ClipPlayer>();
        m_figure.Play("idle");
        Gesture("wave");
    }

    void Celebrate()
    {
        m_confetti.Play();
        Gesture("cheer");
    }

    void Gesture(string clip)
    {
        m_gesture?.Stop();
        m_gesture = StartRoutine(PassTime(m_figure!, clip));
    }

    static IEnumerator PassTime(ClipPlayer figure, string clip)
    {
        for (int turn = 0; ; turn++)
        {
            figure.Fade(clip, FadeSeconds);
            yield return Wait.Seconds(figure[clip]!.Length - FadeSeconds);
            figure.Fade("idle", FadeSeconds);
            yield return Wait.Seconds(SecondsOfPatience);
            clip = s_pastimes[turn % s_pastimes.Length];
        }
    }
}
