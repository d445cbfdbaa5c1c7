namespace Farlane.Game;

/// <summary>A component that can read or make behind the loading screen what it would otherwise fetch in the middle of a run.</summary>
public interface IPreloader
{
    /// <summary>A routine that yields whenever it has done a frame's share. The game must also work without it.</summary>
    IEnumerator Preload();
}
