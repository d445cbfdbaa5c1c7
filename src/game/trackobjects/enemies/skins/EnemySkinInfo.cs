namespace Farlane.Game;

/// <summary>One look of an enemy.</summary>
public sealed class EnemySkinInfo
{
    [Authored] public ENEMY_SKIN_TYPE EnemySkin { get; set; }

    /// <summary>Switches the parts of this look itself; without one the body is switched.</summary>
    [Authored] public BaseEnemySkin? TypeSkin { get; set; }

    /// <summary>Carries the <see cref="Body"/> that is thrown.</summary>
    [Authored] public SceneObject? SkinBody { get; set; }
}
