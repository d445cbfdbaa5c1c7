namespace Farlane.Game;

/// <summary>The gloves of the shield. They hang on the hands for good, with their effects, and are only switched.</summary>
public sealed class GlovesItem : PowerUpItem
{
    [Authored] SceneObject m_leftGloves = null!;
    [Authored] SceneObject m_rightGloves = null!;
    [Authored] Transform m_characterThumbLeft = null!;
    [Authored] Transform m_characterThumbRight = null!;

    protected override void Wake()
    {
        base.Wake();
        CharacterSkillControl.Api.OnEnterShield += OnEnter;
        CharacterSkillControl.Api.OnExitShield += OnExit;
        CharacterSkillControl.Api.OnPauseStateShield += OnPause;
    }

    protected override void Show() => Wear(true);

    protected override void Hide() => Wear(false);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CharacterSkillControl.Api.OnEnterShield -= OnEnter;
        CharacterSkillControl.Api.OnExitShield -= OnExit;
        CharacterSkillControl.Api.OnPauseStateShield -= OnPause;
    }

    /// <summary>Thumbs would stick out of them.</summary>
    void Wear(bool isWorn)
    {
        m_leftGloves.Active = m_rightGloves.Active = isWorn;
        m_characterThumbLeft.LocalScale = m_characterThumbRight.LocalScale = isWorn ? Vector3.Zero : Vector3.One;
    }
}
