namespace Farlane.Game;

/// <summary>The time of pages and timers, which goes on while the game stands still.</summary>
public sealed class IndependantTimeDelta : MonoSingleton<IndependantTimeDelta>
{
    [Authored] float m_maximumTimeStep = .1f;

    /// <summary>Real seconds since the last frame; 0 behind a minimised window, and in a world without this component.</summary>
    public static float Delta => Instance.Exists && !App.IsPaused ? Math.Clamp(Time.RealDelta, 0, Instance.m_maximumTimeStep) : 0;

    /// <summary>For count-downs that the player must not miss: also 0 while another window has the keyboard.</summary>
    public static float AttendedDelta => App.IsAway ? 0 : Delta;
}
