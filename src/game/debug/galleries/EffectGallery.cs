/*
 * Replays one effect at a time on a moving courier until a key picks another. Start copies the
 * list of effects and Show does the rest: it resets the age, places the courier and chooses the
 * one particle system that plays. Step moves the courier by the age and calls Show again when a
 * key is pressed or the time is up.
 */
namespace Farlane.Game;

/// <summary>Plays one effect after the other as the player meets it: on the courier, on the road ahead, or on a page. Left and right choose.</summary>
public sealed class EffectGallery : Component
{
    const float Speed = 20, SecondsEach = 1.6f, AheadOfTheCourier = 13;

    [Authored] Transform m_courier = null!;
    [Authored] ParticleSystem m_carried = null!;
    [Authored] ParticleSystem m_onRoad = null!;
    [Authored] ParticleSystem m_onPage = null!;
    [Authored] Text m_caption = null!;
    [Authored] List<Effect> m_roadEffects = [];
    [Authored] List<Effect> m_pageEffects = [];

    Effect[] m_effects = [];
    int m_shown;
    float m_age;

    public void Show(int index)
    {
        // Adding the length first allows an index one step below zero: with 10 effects, -1 gives 9
        // and 10 gives 0.
        m_shown = (index + m_effects.Length) % m_effects.Length;
        m_age = 0;
        Effect effect = m_effects[m_shown];
        m_caption.Content = effect.Name;
        m_courier.Position = Vector3.Zero;
        m_onRoad.Transform.Position = new Vector3(0, .5f, effect.Loops ? AheadOfTheCourier : 1.5f);
        m_onRoad.KeepsUp = !effect.Loops;

        // The page list is asked first, so an effect in both lists plays on the page; one in
        // neither plays on the courier.
        ParticleSystem stage = m_pageEffects.Contains(effect) ? m_onPage : m_roadEffects.Contains(effect) ? m_onRoad : m_carried;
        foreach (ParticleSystem system in (ReadOnlySpan<ParticleSystem>)[m_carried, m_onRoad, m_onPage])
            ParticleControllerScript.ResetParticle(system, isActive: system == stage);
        stage.Effect = effect;
        stage.Play();
    }

    protected override void Start()
    {
        m_effects = [.. Effect.All];
        Show(0);
    }

    protected override void Step()
    {
        m_age += Time.Delta;
        m_courier.Position = Vector3.UnitZ * (Speed * m_age);
        if (Input.IsPressed(Key.Right))
            Show(m_shown + 1);
        else if (Input.IsPressed(Key.Left))
            Show(m_shown - 1);
        else if (m_age > SecondsEach)
            Show(m_shown);
    }
}
