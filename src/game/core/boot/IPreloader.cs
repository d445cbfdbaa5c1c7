namespace Farlane.Game;

/// <summary>A component that can read or make behind the loading screen what it would otherwise fetch in the middle of a run.</summary>
public interface IPreloader
{
    /// <summary>It yields null after each piece of its work; several may be done in a frame. The game must also work without it.</summary>
    IEnumerator Preload();
}
