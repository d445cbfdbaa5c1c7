/*
 * Switches two pairs of scene objects and one camera layer according to the camera's height
 * against a trigger. The side last applied is remembered, so following the camera changes the
 * scene only when it crosses over.
 */
namespace Farlane.Game;

/// <summary>Shows what belongs above the water or what belongs below it, whichever side the camera is on.</summary>
sealed class SceneryToggles
{
    SceneObject? m_toggleOnAboveObject;
    SceneObject? m_toggleOnAboveWater;
    SceneObject? m_toggleOnBelowObject;
    SceneObject? m_toggleOnBelowWater;
    float m_triggerHeight = float.NegativeInfinity;
    bool m_showsAbove = true;

    /// <summary>
    /// The trigger height itself counts as below: with a trigger of 5, a camera at 5 is below and
    /// one at 5.1 above. Without a main camera the answer is above.
    /// </summary>
    bool IsCameraAbove => Camera.Main is not { } camera || camera.Transform.Position.Y > m_triggerHeight;

    public void Find(TrackGenerationParameters parameters)
    {
        m_triggerHeight = parameters.SetPieceHeightToggleTrigger;
        m_toggleOnAboveObject ??= FindNamed(parameters.SetPieceHeightToggleOnAbove);
        m_toggleOnBelowObject ??= FindNamed(parameters.SetPieceHeightToggleOnBelow);
        m_toggleOnAboveWater ??= Scenes.FindTagged(Tags.WaterTopMap);
        m_toggleOnBelowWater ??= Scenes.FindTagged(Tags.WaterBottom);
        // Applied directly, because Follow would leave newly found objects untouched while the
        // side stays the same.
        SetToggleObjectsActive();
    }

    public void Follow()
    {
        if (IsCameraAbove != m_showsAbove)
            SetToggleObjectsActive();
    }

    public void SetToggleObjectsActive()
    {
        m_showsAbove = IsCameraAbove;
        m_toggleOnAboveObject?.Active = m_showsAbove;
        m_toggleOnAboveWater?.Active = m_showsAbove;
        m_toggleOnBelowObject?.Active = !m_showsAbove;
        m_toggleOnBelowWater?.Active = !m_showsAbove;
        if (Camera.Main is not { } camera)
            return;
        uint underwater = 1u << GameLayers.Underwater;
        // Only the underwater bit changes; the mask's other layers stay as they were.
        camera.Mask = m_showsAbove ? camera.Mask & ~underwater : camera.Mask | underwater;
    }

    static SceneObject? FindNamed(string? name) => string.IsNullOrEmpty(name) ? null : Scenes.Find(name);
}
