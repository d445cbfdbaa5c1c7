namespace Farlane.Game;

public enum FOGWUMBLE_ACTION
{
    CHASE_BEHIND = 1,
    CHASE_FRONT = 2,
    DANCING = 4,
    WAVE = 8,
}
