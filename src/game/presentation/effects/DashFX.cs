namespace Farlane.Game;

/// <summary>The arcs round a runner who dashes or shoots through a set piece.</summary>
public sealed class DashFX : BoostFX
{
    /// <summary>Lowers them round a runner who is rolled into a ball.</summary>
    [Authored] float m_rollYOffset = -1;

    float m_basePositionY;
    bool m_locked;

    protected override bool IsOn => m_locked || KestroRenderManager.ShowsDash;
    protected override bool IsEnding => !m_locked && DashMonitor.Instance?.isDashNearlyFinished() == true;

    static bool IsRunnerBall => Kestro.AnimationControl is { IsBallShown: true }
        && !(CharacterState.Instance.Exists && CharacterContentManager.IsBird(CharacterState.Instance.ActiveCharacter));

    public void ForceIsDashFXActive(bool isActive) => m_locked = isActive;

    protected override void Start()
    {
        m_basePositionY = Transform.LocalPosition.Y;
        EventDispatch.RegisterInterest("ResetGameState", this);
    }

    protected override void Step()
    {
        Transform.LocalPosition = Transform.LocalPosition with { Y = m_basePositionY + (IsRunnerBall ? m_rollYOffset : 0) };
        base.Step();
    }

    protected override void OnDestroyed() => EventDispatch.UnregisterAllInterest(this);

    void Event_ResetGameState(GameState.Mode mode) => m_locked &= mode == GameState.Mode.PauseMenu;
}
