namespace Farlane.Game;

/// <summary>Stands in: tells drone and gloves of magnet and shield.</summary>
public sealed class CharacterSkillControl : ApiSingleton<CharacterSkillControl>
{
    public void NotifyOnEnterMagnet() { }
    public void NotifyOnExitMagnet() { }
    public void NotifyOnPauseStateMagnet(bool isPause) { }
    public void NotifyOnEnterShield() { }
    public void NotifyOnExitShield() { }
    public void NotifyOnPauseStateShield(bool isPause) { }
}
