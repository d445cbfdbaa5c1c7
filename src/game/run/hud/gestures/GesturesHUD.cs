namespace Farlane.Game;

/// <summary>One animated sign for each direction, of which at most one is shown.</summary>
public sealed class GesturesHUD : MonoSingleton<GesturesHUD>
{
    /// <summary>Up, right, down, left.</summary>
    [Authored] ClipPlayer[] m_gestures = [];
    [Authored] AudioClip? m_sfx;

    ClipPlayer? m_current;
    float m_hiddenAt;

    public static void ShowGesture(CartesianDir dir)
    {
        if (HudDisplay.DisplayHud)
            Instance?.Show(dir);
    }

    /// <summary>The sign comes back with its animation where it was.</summary>
    public static void SetHidden(bool value) => Instance?.Veil(value);

    public static void DisableAllGestures() => Instance?.Show(CartesianDir.None);

    protected override void OnDisabled() => Show(CartesianDir.None);

    static void Play(ClipPlayer sign, float from)
    {
        sign.Object.Active = true;
        sign.Play(sign.States[0].Name);
        sign.States[0].Position = from;
    }

    void Show(CartesianDir dir)
    {
        m_current?.Object.Active = false;
        m_current = dir == CartesianDir.None ? null : m_gestures[(int)dir];
        if (m_current is null)
            return;
        Play(m_current, from: 0);
        Audio.PlayClip(m_sfx, loop: false);
    }

    void Veil(bool isHidden)
    {
        if (m_current is null || m_current.Object.Active != isHidden)
            return;
        if (!isHidden)
        {
            Play(m_current, m_hiddenAt);
            return;
        }
        m_hiddenAt = m_current.States[0].Position;
        m_current.Object.Active = false;
    }
}
