namespace Farlane.Game;

/// <summary>Tells the drone of the magnet and the gloves of the shield, whichever courier is loaded.</summary>
public sealed class CharacterSkillControl : ApiSingleton<CharacterSkillControl>
{
    public event Action? OnEnterMagnet;
    public event Action? OnExitMagnet;

    /// <summary>A spring flight begins or ends, with or without a magnet.</summary>
    public event Action<bool>? OnPauseStateMagnet;
    public event Action? OnEnterShield;
    public event Action? OnExitShield;
    public event Action<bool>? OnPauseStateShield;

    public void NotifyOnEnterMagnet() => OnEnterMagnet?.Invoke();

    public void NotifyOnExitMagnet() => OnExitMagnet?.Invoke();

    public void NotifyOnPauseStateMagnet(bool isPause) => OnPauseStateMagnet?.Invoke(isPause);

    public void NotifyOnEnterShield() => OnEnterShield?.Invoke();

    public void NotifyOnExitShield() => OnExitShield?.Invoke();

    public void NotifyOnPauseStateShield(bool isPause) => OnPauseStateShield?.Invoke(isPause);
}
