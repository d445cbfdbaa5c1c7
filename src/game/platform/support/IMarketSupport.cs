namespace Farlane.Game;

/// <summary>Where the players of one market find help.</summary>
public interface IMarketSupport
{
    void OpenSupportPage();
}
