/*
 * EnemySkin chooses its look by these values; NORMAL, being zero, is its starting value.
 */
namespace Farlane.Game;

public enum ENEMY_SKIN_TYPE
{
    NORMAL,

    /// <summary>Golden.</summary>
    SPECIAL_1,
}
