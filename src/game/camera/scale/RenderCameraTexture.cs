using System.Globalization;

namespace Farlane.Game;

/// <summary>
/// On a screen denser than the eye, or too large for the graphics card, the world is drawn into a smaller picture; pages stay sharp.
/// Else it goes straight to the window.
/// </summary>
public sealed class RenderCameraTexture : MonoSingleton<RenderCameraTexture>
{
    public const string currentScaleFactorKey = "Key_TextureScaleFactor";

    const float DensestDotsPerInch = 326, MillimetresPerInch = 25.4f, SmallestScale = 1 / 64f;

    /// <summary>A card that mostly needs longer than this for a picture, for so many seconds, gets a smaller one.</summary>
    const float SlowPicture = .0175f, Patience = 4;
    const float StepDown = .75f, LeastAffordable = .5f;

    /// <summary>How far the camera sees from the ground, and how much further for each unit of the runner's height.</summary>
    [Authored] float baseFar = 140;
    [Authored] float mulFarByMaincharPosY = 1;

    (int Width, int Height) m_window;
    float m_affordable = 1, m_slowFor;

    [Authored] public Camera MainCamera { get; set; } = null!;

    public float CurrentScaleFactor { get; set; } = 1;

    public static float NormalizeScaleFactor(float scaleFactor) => Math.Clamp(scaleFactor, SmallestScale, 1);

    public void ApplyRecommendScaleFactor()
    {
        CurrentScaleFactor = Math.Min(DensestDotsPerInch / (Screen.PixelsPerMillimetre * MillimetresPerInch), 1);
        Preferences.Set(currentScaleFactorKey, CurrentScaleFactor.ToString(CultureInfo.InvariantCulture));
    }

    public void ApplyTextureResolution()
    {
        m_window = (Screen.Width, Screen.Height);
        float full = NormalizeScaleFactor(CurrentScaleFactor), scale = NormalizeScaleFactor(CurrentScaleFactor * m_affordable);
        int fullPixels = Scaled(Screen.Width, full) * Scaled(Screen.Height, full);
        MainCamera.Target = scale < 1
            ? new RenderTexture(Scaled(Screen.Width, scale), Scaled(Screen.Height, scale)) { FullPixels = fullPixels }
            : null;

        static int Scaled(int pixels, float scale) => Math.Max(1, (int)MathF.Round(pixels * scale));
    }

    protected override void Start()
    {
        ApplyRecommendScaleFactor();
        EventDispatch.RegisterInterest("StartGameState", this);
    }

    protected override void LateStep()
    {
        if (m_window != (Screen.Width, Screen.Height))
            FollowWindow();
        RelieveCard();
        if (Kestro.Tracker is { Enabled: true } runner)
            MainCamera.FarPlane = baseFar + runner.Transform.Position.Y * mulFarByMaincharPosY;
    }

    void FollowWindow()
    {
        if (Screen.Width * Screen.Height < m_window.Width * m_window.Height)
            m_affordable = 1;
        m_slowFor = 0;
        ApplyTextureResolution();
    }

    /// <summary>Never the other way in a run: a picture that grows and shrinks would be worse than a coarse one.</summary>
    void RelieveCard()
    {
        // The card may be busy for another program, or for a video.
        if (App.IsAway || JXAds.IsShowingAdvert())
            return;
        // The first answer of some drivers is nonsense.
        float needed = Screen.DrawingSeconds;
        m_slowFor = Math.Max(0, m_slowFor + (needed > SlowPicture ? Math.Min(needed, Time.RealDelta) : -Time.RealDelta));
        if (m_slowFor < Patience || m_affordable <= LeastAffordable || Kestro.Tracker?.isJumping() == true)
            return;
        m_slowFor = 0;
        m_affordable = Math.Max(m_affordable * StepDown, LeastAffordable);
        ApplyTextureResolution();
    }

    /// <summary>Whatever kept the card busy may be over. Whoever plays again from the results would only wait for the same anew in each run.</summary>
    void Event_StartGameState(GameState.Mode mode)
    {
        if (mode != GameState.Mode.Menu)
            return;
        (m_affordable, m_slowFor) = (1, 0);
        ApplyTextureResolution();
    }
}
